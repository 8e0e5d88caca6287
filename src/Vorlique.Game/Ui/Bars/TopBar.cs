using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The places of the top bar, from left to right.</summary>
public enum TopBarSlot
{
    Level,
    Coins,
    Bucks,
    Cherries,
    Tokens,
}

/// <summary>The strip of counters at the top of the main scenes. It slides into place under the notch.</summary>
public sealed class TopBar : SingleTweenEffect
{
    private const float Height = 144;
    private const float MoveTime = 0.3f;

    private static readonly SortedList<TopBarSlot, Func<Node>> Counters = [];

    /// <summary>The height that screens keep free at the top.</summary>
    public static float TopBarHeight => Height + ScreenSafeAreaHelper.TopNotchHeight();

    public static Node? Transform { get => field.OrNull(); private set; }

    /// <summary>Gives every top bar a counter. The bar is a row: make the counter flexible to share the width.</summary>
    public static void Add(TopBarSlot slot, Func<Node> build) => Counters.Add(slot, build);

    public static Node Build() => Kit.Layers(
            new Node("Paper").Fill(new Insets(Top: -Height * 2)).Filled(Theme.Paper, 48).Shadowed().Solid(),
            Kit.Row(16, Counters.Values.Select(build => build())).Padded(Insets.Symmetric(Theme.Gap, 0)).Fill())
        .Named(nameof(TopBar))
        .AlongTop(Height, -Height)
        .With(new TopBar());

    /// <summary>Slides the bar into place.</summary>
    public void OnPlayButtonClicked() => Play(Node.MoveTo(ScreenSafeAreaHelper.NotchOffset(Side.Top), MoveTime)).Eased(Ease.OutCubic);

    protected override void OnWake() => Transform = Node;

    protected override void OnEnable() => this.Listen(EventManager.OnScreenOrientationChanged, _ => OnPlayButtonClicked());

    protected override void OnFirstFrame() => OnPlayButtonClicked();
}
