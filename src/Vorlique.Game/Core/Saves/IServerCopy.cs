namespace Vorlique.Game.Core;

/// <summary>What the save store needs of the online session, in order to mirror the save.</summary>
public interface IServerCopy
{
    GameEvent<bool> ReachabilityChanged { get; }

    bool IsReachable { get; }

    /// <summary>The player has an account. An anonymous player has no copy.</summary>
    bool IsKept { get; }

    /// <summary>The copy can be replaced, and lacks something that has been written here.</summary>
    bool IsBehind { get; }

    string OwnerId { get; }

    /// <summary>Hands over the server's records if they should replace the local ones. False when they could not be read.</summary>
    /// <param name="take">Tells whether the records were stored.</param>
    Task<bool> FetchAsync(Dictionary<string, SaveData> local, Func<Dictionary<string, SaveData>, bool> take);

    /// <summary>Completes when the player has been told that the copy could not be read.</summary>
    Task ShowFetchFailure();

    Task<bool> UploadAsync(Dictionary<string, SaveData> records);
}
