namespace Vorlique.Game.Online;

/// <summary>The name and icon that this device has saved, which the server's may replace at a sign-in.</summary>
public interface ILocalFace
{
    BarebonesPlayerProfile Current { get; }

    void TakeUsername(string username);

    void TakeIcon(int iconID);
}
