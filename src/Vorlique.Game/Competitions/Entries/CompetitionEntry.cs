using System.Text.Json.Serialization;

namespace Vorlique.Game.Competition;

/// <summary>One duel of two looks, as the database and the save hold it.</summary>
public class CompetitionEntry
{
    /// <summary>The competitors: the opponent first, the entrant last.</summary>
    public List<CompetitionUserData> usrs = [];

    /// <summary>How many voting sessions have shown the duel.</summary>
    public int sc;

    /// <summary>The server time at which it was entered.</summary>
    public long ts;

    /// <summary>What the jury notes beside its likes, for <see cref="JuryRemark"/>. Friends' duels and older ones have none.</summary>
    public string? remark;

    /// <summary>The key of its node. The save keeps it; the node itself does not.</summary>
    [JsonIgnore]
    public string uid = "";

    public CompetitionEntry()
    {
    }

    public CompetitionEntry(string uid, IEnumerable<CompetitionUserData> competitors, int showCount, long timeStamp) =>
        (this.uid, usrs, sc, ts) = (uid, [.. competitors], showCount, timeStamp);

    public string UID { get => uid; set => uid = value; }

    /// <summary>It was read from the list of ended duels.</summary>
    public bool IsAStoredCompetition { get; set; }
}
