using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>One competitor of a duel. A generated opponent has an empty user id.</summary>
public class CompetitionUserData : UIDUserData
{
    /// <summary>Likes received.</summary>
    public int lc;

    public CompetitionUserData()
    {
    }

    public CompetitionUserData(string uid, string username, IEnumerable<int> loadoutIDS, int likesCount) =>
        (UID, name, ids, lc) = (uid, username, [.. loadoutIDS], likesCount);

    /// <summary>The competitor's place in the duel as the database holds it.</summary>
    public int DownloadedPositionInList { get; set; }

    /// <summary>Likes that the player has given in the running voting session.</summary>
    public int AdditionalLikes { get; set; }

    public int Likes => lc + AdditionalLikes;

    /// <summary>The likes that a screen shows; -1 until they are worked out.</summary>
    public int FakeLikes { get; set; } = -1;
}
