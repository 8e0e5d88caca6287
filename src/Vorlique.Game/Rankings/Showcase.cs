using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>What the scenes that put looks on show have in common: a night of lights, under a white heading.</summary>
internal static class Showcase
{
    public const float HeaderHeight = 160;

    /// <summary>The room under the heading, between the bars.</summary>
    public static Insets Room => new(Top: TopBar.TopBarHeight + HeaderHeight, Bottom: BottomMenu.BottomMenuHeight);

    public static Picture Art(string name) => Picture.Load("art/rankings/" + name);

    public static Node Night() => Kit.Art(Art("night"), Fit.Cover).Named("Night").Fill();

    /// <param name="onBack">By default the back button leads to the map.</param>
    public static Node Header(string title, string caption, Action? onBack = null) => Kit.Row(
            8,
            Kit.BackButton(onBack ?? (() => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME))),
            Kit.Column(
                    0,
                    Kit.Text(title, Theme.Heading, Theme.White).OneLine(),
                    Kit.Text(caption, Theme.Small, Theme.PaleGold).OneLine())
                .Flexible(),
            Kit.Space(Theme.TapSize))
        .Named("Header")
        .Padded(Insets.Symmetric(Theme.Gap, 0))
        .AlongTop(2 * Theme.Gap + Theme.TapSize, TopBar.TopBarHeight);

    /// <summary>Centres content of a fixed width in some room, as high as that allows.</summary>
    public static Node Exhibit(Node content, float width, float greatestHeight, Insets room) =>
        Kit.Layers(content.Sized(width, greatestHeight)).Fill(room).With(new HeightLimit(content, greatestHeight));

    private sealed class HeightLimit(Node content, float greatestHeight) : Component
    {
        protected override void OnEnable() => OnResized();

        protected override void OnResized() => content.Height = Math.Clamp(Node.Height, 0, greatestHeight);
    }
}
