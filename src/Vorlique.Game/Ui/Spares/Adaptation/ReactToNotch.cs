namespace Vorlique.Game.Ui;

/// <summary>Moves its node clear of the notch at one side.</summary>
public sealed class ReactToNotch(Side side) : Component
{
    protected override void OnWake() => Node.Position += ScreenSafeAreaHelper.NotchOffset(side);
}
