using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public class DynamicCompetitionsControllerSaveData : SaveData
{
    public List<DynamicCompetition> dynamicCompetitions = [];
    public long lastChanged;
}
