using System.Text.Json.Serialization;
using Vorlique.Protocol;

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

    /// <summary>What the jury says of the entrant's look, as a list of <see cref="Remark"/>.</summary>
    public string? remark;

    /// <summary>The same of the opponent's, if that is a friend.</summary>
    public string? opponentRemark;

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

    public IReadOnlyList<Remark> RemarksOn(CompetitionUserData competitor) => Remark.Read(competitor == usrs[^1] ? remark : opponentRemark);
}
