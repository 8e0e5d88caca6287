namespace Vorlique.Game.Ui;

/// <summary>Moves its node by half the bottom notch.</summary>
public sealed class AdjustBottomButtonForNotch(bool down = true) : Component
{
    protected override void OnFirstFrame() => Node.Y += ScreenSafeAreaHelper.BottomNotchHeight() * (down ? -0.5f : 0.5f);
}
