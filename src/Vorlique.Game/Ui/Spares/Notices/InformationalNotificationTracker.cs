namespace Vorlique.Game.Ui;

/// <summary>A row with one text.</summary>
public sealed class InformationalNotificationTracker : TwoLineNotificationTracker
{
    public override void Setup(string text, Action? onClick) => Setup(text, "", onClick);
}
