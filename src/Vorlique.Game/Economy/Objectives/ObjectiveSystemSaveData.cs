/*
 * Describes objectives as plain data: a type, and for a competition the ID from which its object
 * is found again.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Part of the save format, though nothing stores one.</summary>
public sealed class ObjectiveSystemSaveData : SaveData
{
    public List<ObjectiveSaveData> objectives = [];
}

public enum ObjectiveType
{
    None = 0,
    CompleteCompetition = 1,
}

public class ObjectiveSaveData
{
    public ObjectiveType type;
}

public sealed class CompleteCompetitionObjectiveSaveData : ObjectiveSaveData
{
    /// <summary>
    /// Stays at -1 until a competition is set.
    /// </summary>
    public int competitionID = -1;

    /// <summary>
    /// Looked up at each read, so the ID alone identifies it.
    /// </summary>
    public CompetitionObject? CompetitionObject => CompetitionObjectList.All.WithId(competitionID);
}
