/*
 * Holds a list of server-defined competitions for the save, with a lastChanged number.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

public class DynamicCompetitionsControllerSaveData : SaveData
{
    public List<DynamicCompetition> dynamicCompetitions = [];
    public long lastChanged;
}
