using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

public sealed partial class ClothingAlternativesController
{
    private const string SaveId = "ClothingAlternativesController";

    /// <summary>Whether owning an item of this type brings its other colours. For hair and tattoos that is a level reward.</summary>
    public static bool GetUnlockedState(ClothingType type)
    {
        if (type.GetRewardTypeForClothingType() == Economy.RewardType.None)
        {
            return true;
        }

        var flag = FlagOf(type);
        if (!flag.Exists)
        {
            flag.Save();
        }

        return flag.Data.value;
    }

    public static void SetUnlockedState(ClothingType type, bool value) => FlagOf(type).Change(flag => flag.value = value);

    public static string GetSaveDataIDForClothingType(ClothingType type) => type == ClothingType.Haircut ? SaveId : $"{SaveId}_{type}";

    private static SavedRecord<BoolSaveData> FlagOf(ClothingType type) => new(GetSaveDataIDForClothingType(type));
}
