using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The player's look across the whole screen, and her opponent's, which can push in from the right to share it.</summary>
public sealed class DuelStage : Component
{
    private const float TagRoom = 104;

    private Node ownSide = null!;
    private Node rivalSide = null!;
    private Node versus = null!;
    private SimpleMavetteController own = null!;
    private SimpleMavetteController rival = null!;

    public SimpleMavetteController Own => own;

    /// <summary>From 0, where the player stands alone, to 1, where the two stand side by side.</summary>
    public float Split
    {
        get;
        set
        {
            field = value;
            OnResized();
        }
    } = 1;

    private static float Share => UIMavetteWidthList.ShareOfScreenWidth(2);

    /// <param name="buildTag">Builds the name tag of a side, given whether it is the player's.</param>
    /// <param name="footer">The height that the scene covers at the bottom.</param>
    public static Node Build(out DuelStage stage, Func<bool, Node> buildTag, float footer)
    {
        stage = new DuelStage();
        stage.ownSide = Side(out stage.own, buildTag(true), footer);
        stage.versus = Kit.Layers(Kit.Text("VS", Theme.Heading, Theme.White).Fill())
            .Square(136)
            .Filled(Theme.Rose, Box.Round)
            .Bordered(Theme.White, 8)
            .Shadowed()
            .CenteredOn(Anchor.Left, 0, footer / 2 + 320);
        var seam = new Node("Seam").Filled(Theme.White).Fill().Set(line => (line.AnchorMax, line.Width) = (Anchor.TopLeft, 8));
        stage.rivalSide = Side(out stage.rival, buildTag(false), footer)
            .Holding(seam, stage.versus)
            .Set(side => side.AnchorMin = new Vector2(1 - Share, 0));
        return Kit.Layers(stage.ownSide, stage.rivalSide).Named(nameof(DuelStage)).Fill().With(stage);
    }

    /// <summary>Dresses both sides and gives the player's. A duel that she is not in sends her back to the map, and gives null.</summary>
    public CompetitionUserData? Show(CompetitionEntry? duel)
    {
        if (duel?.usrs.Find(user => user.UID == MultiplayerController.LocalUserUID) is not { } localUser)
        {
            Log.Error("We loaded the appropriate competition entry, but could not find the local user!");
            Run(LeaveOnceArrived());
            return null;
        }

        own.Setup(localUser);
        rival.Setup(duel.usrs.First(user => user != localUser));
        return localUser;
    }

    protected override void OnEnable() => OnResized();

    protected override void OnResized()
    {
        var rivalWidth = Node.Width * Share;

        // In a narrow window the opponent shrinks to fit her half, and the player must not tower over her.
        own.Stage.Margin = own.Stage.Margin with { Left = rivalWidth / 2, Right = rivalWidth / 2 };
        ownSide.Shift = new Vector2(-Split * rivalWidth / 2, 0);
        rivalSide.Shift = new Vector2((1 - Split) * rivalWidth, 0);
        rivalSide.Opacity = Split > 0 ? 1 : 0;
        versus.Scale = new Vector2(Maths.InverseLerp(0.5f, 1, Split));
    }

    private static Node Side(out SimpleMavetteController look, Node tag, float footer)
    {
        var stage = SimpleMavetteController.Build(out look).Fill();
        look.UIController = tag.Get<SimpleMavetteUIController>();
        look.Stage.Margin = new Insets(Top: TopBar.TopBarHeight + TagRoom, Bottom: footer);
        return Kit.Layers(stage, tag.At(Anchor.Top, 0, -TopBar.TopBarHeight - 16)).Named("Side").Fill();
    }

    // A scene change asked for while the fade into this scene still runs would be dropped.
    private static IEnumerable<Wait> LeaveOnceArrived()
    {
        yield return Wait.Until(() => !Transition.InTransition);
        Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
    }
}
