namespace Vorlique.Game.Ui;

/// <summary>Shows its node when hidden and hides it when shown.</summary>
public sealed class ToggleThis : Component
{
    public void Toggle() => Node.Active = !Node.Active;
}
