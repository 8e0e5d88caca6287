using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Competition;

/// <summary>Makes up an opponent for a competition whose pool holds nobody else.</summary>
public static class GeneratedOpponents
{
    private const int PercentChancePerItem = 18;

    /// <summary>The types that only some looks have, and how many in a hundred.</summary>
    private static readonly (ClothingType[] Types, int Percent)[] Occasional =
    [
        ([Purse], 8),
        ([Jacket], 10),
        ([Glasses], 0),
        ([Swimwear], 9),
        ([Socks], 18),
        ([EyeLash, EyeShadow, EyeLiner, EyeEffect, Lipstick, LipGloss], 10),
        ([Earrings, Necklace], 9),
    ];

    /// <summary>A random name and a random look from the whole catalogue, owned or not, under an empty user id.</summary>
    public static CompetitionUserData GetFakeGeneratedUserData()
    {
        var name = Dice.Pick(Enum.GetNames<FakeModelNames>());
        var look = new Loadout(Dice.Pick(Catalogue.Backgrounds), []);
        var leftOut = Occasional.Where(group => !Chance(group.Percent)).SelectMany(group => group.Types).ToHashSet();
        var candidates = Catalogue.Clothes.Where(item => !leftOut.Contains(item.ExternalType)).ToList();
        ListExtensions.Shuffle(candidates);
        foreach (var item in candidates)
        {
            if (!look.Clothes.Exists(chosen => Clash(chosen, item)) && Chance(PercentChancePerItem))
            {
                look.Clothes.Add(item);
            }
        }

        return new CompetitionUserData("", name, look.ToIds(), 0);
    }

    private static bool Chance(int percent) => Dice.Range(0, 100) < percent;

    private static bool Clash(ClothingObject one, ClothingObject other) =>
        one.IsOfInternalType(other.ExternalType) || other.IsOfInternalType(one.ExternalType);
}
