using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

public class CityObjectSaveData : SaveData
{
    public bool locked;
    public bool unlockAnimationShown;
    public bool isCurrentlyAt;
    public bool isNews;
}
