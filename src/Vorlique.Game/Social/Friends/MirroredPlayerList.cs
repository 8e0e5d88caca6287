using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The ids in one of the player's lists in the database, in the order of their arrival. Their faces go to the cache.</summary>
/// <param name="changed">Told of each id that enters or leaves.</param>
internal sealed class MirroredPlayerList(string nodeName, Action<string, bool> changed, int? limit = null)
{
    private readonly List<string> ids = [];
    private IDisposable? listener;

    public IReadOnlyList<string> Ids => ids;

    public bool Contains(string uid) => ids.Contains(uid);

    /// <summary>The list in any player's record.</summary>
    public DatabaseReference Of(string ownerUID) =>
        PlayerProfiles.GetPlayerProfilesDatabaseReference().Child(ownerUID).Child("friends").Child(nodeName);

    public DatabaseReference Entry(string uid) => Of(MultiplayerController.LocalUserUID).Child(uid);

    public void Clear() => ids.Clear();

    public void Listen()
    {
        var list = Of(MultiplayerController.LocalUserUID);
        listener = (limit is { } first ? list.LimitToFirst(first) : list).WatchChildren(OnChildSet, OnChildRemoved);
    }

    public void StopListening() => listener?.Dispose();

    private void OnChildSet(DataSnapshot entry)
    {
        // Whoever cannot be read stays in the list, without a name, so that the player can still let her go.
        var face = entry.TryAs<BarebonesPlayerProfile>() ?? new();
        face.UID = entry.Key;
        PlayerProfiles.AddBarebonePlayerProfileToCache(face);
        if (!Contains(entry.Key))
        {
            ids.Add(entry.Key);
            changed(entry.Key, true);
        }
    }

    private void OnChildRemoved(DataSnapshot entry)
    {
        if (ids.Remove(entry.Key))
        {
            changed(entry.Key, false);
        }

        PlayerFriends.ForgetFace(entry.Key);
    }
}
