namespace Vorlique.Game.Economy;

/// <summary>The outcome of one attempt to watch a rewarded advertisement, and where it was made.</summary>
public sealed class WatchedAdEventArgs(bool success, string location) : EventArgs
{
    public bool Success => success;

    public string Location => location;
}
