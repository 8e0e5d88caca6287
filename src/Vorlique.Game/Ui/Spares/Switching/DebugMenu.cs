namespace Vorlique.Game.Ui;

/// <summary>Holds the developers' buttons, which players never see.</summary>
public sealed class DebugMenu : Component
{
    protected override void OnFirstFrame() => Node.Active = false;
}
