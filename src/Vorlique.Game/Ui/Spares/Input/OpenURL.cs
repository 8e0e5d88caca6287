namespace Vorlique.Game.Ui;

/// <summary>Opens a web address for the player.</summary>
public sealed class OpenURL(string url) : Component
{
    public void Open() => Device.OpenUrl(url);
}
