using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>A member of a competition's pool of opponents. The user id is the key of its node.</summary>
public class CompetitionInactiveUserData : UIDUserData
{
    /// <summary>The place in the queue: the lowest is picked next.</summary>
    public long sc;

    public long ts;

    public CompetitionInactiveUserData()
    {
    }

    public CompetitionInactiveUserData(string uid, string username, IEnumerable<int> loadoutIDS, long showCount, long timeStamp) =>
        (UID, name, ids, sc, ts) = (uid, username, [.. loadoutIDS], showCount, timeStamp);
}
