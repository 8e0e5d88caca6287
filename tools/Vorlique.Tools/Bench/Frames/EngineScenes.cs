/*
 * Builds two scenes for the frame benchmark straight from engine parts: a long list of tiles, and
 * two skeletons that play different animations. Show registers the built content as a scene named
 * "Bench" and loads it. Tiles also keeps the list's scroll view in a static field, which EachFrame
 * needs to move it.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class EngineScenes : IFrameScenes
{
    private const int Attachments = 60;

    private static readonly string[] Outfit =
        ["body", "arms", "features-golden", "mouth-soft", "lashes", "bralette", "briefs", "beach-waves", "ringer-tee", "pleated-midi"];

    private static ScrollView? list;

    /// <summary>
    /// Nothing wraps the list's offset: over the benchmark's 1,000 frames it is raised by 23,000
    /// units in all.
    /// </summary>
    public IEnumerable<FrameScene> Scenes =>
    [
        new("A scrolling list of 1,000 tiles", player => player.Do(() => Show(Tiles()))) { EachFrame = () => list!.Offset += 23 },
        new("Two animated skeletons of 60 attachments", player => player.Do(() => Show(Models()))),
    ];

    private static void Show(Node content)
    {
        Engine.Scenes.Register("Bench", () => Kit.Layers(Kit.Backdrop(), content.Fill()));
        Engine.Scenes.Load("Bench");
    }

    private static Node Tiles()
    {
        Picture[] pictures = [Icons.Coin, Icons.Buck, Icons.Cherry, Icons.Token, Icons.GoldStar, Icons.Like];
        var tiles = Enumerable.Range(0, 1000).Select(index =>
            Kit.Column(0, Kit.Icon(pictures[index % pictures.Length], 112), Kit.Caption($"Item {index}"))
                .Aligned(Align.Center)
                .Filled(Theme.White, Theme.CardRadius)
                .Tappable());
        return Kit.ScrollDown(Kit.Grid(6, 168, tiles)).Set(view => list = view.Find<ScrollView>());
    }

    private static Node Models()
    {
        var data = SkeletonData.Load("model");
        return Kit.Layers(Model(data, "idle-sway").At(Anchor.Left), Model(data, "win").At(Anchor.Right));
    }

    private static Node Model(SkeletonData data, string animation)
    {
        var outfit = new Skin("outfit");
        // FindSkin has to find each name in the "model" data, so a skin renamed there must be
        // renamed in Outfit too.
        Array.ForEach(Outfit, name => outfit.AddSkin(data.FindSkin(name)!));

        // The outfit's layers are worn again and again until there are enough of them.
        var layers = outfit.VisibleEntries();
        var skin = new Skin("bench");
        for (var i = 0; i < Attachments; i++)
        {
            // The remainder starts the layers over when they run out: with 25 of them, i = 27
            // takes layer 2 again. A skin keys its attachments by slot and name, so the numbered
            // name keeps a repeat from replacing the earlier one.
            skin.SetAttachment(layers[i % layers.Count].SlotIndex, $"layer {i}", layers[i % layers.Count].Attachment);
        }

        var model = new SkeletonAnimation(data);
        model.Skeleton.SetSkin(skin);
        model.AnimationState.SetAnimation(data.FindAnimation(animation)!, loop: true);
        return new Node("Model").With(model).Sized(620, 1240);
    }
}
