/*
 * Describes competitions as they stand in the content files, before CompetitionsReader checks them
 * and turns them into game objects. The records hold plain ids and values, and all checks wait
 * until the conversion, when a ContentPlace can name the spot of a mistake. Only rewards convert
 * themselves, in ToReward.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

// The shapes of the files in content/competitions; its README explains each field.
internal sealed record CityCompetitionsRecord(int City, CompetitionRecord[] Competitions);

/// <summary>
/// Parameters with a default may be left out of a file. The reader takes a missing list as an empty
/// one.
/// </summary>
internal sealed record CompetitionRecord(
    int Id,
    int ServerID,
    string Name,
    string Description,
    int Level,
    TimeSpan Duration,
    Price Price,
    RequirementsHolder[] Requirements,
    Filter[] Theme,
    CompetitionRewardRecord[] Rewards,
    string? Picture = null,
    Taste? Taste = null,
    string[]? Favourites = null,
    double Strictness = 1,
    int[]? Backgrounds = null,
    Dictionary<Filter, int[]>? HandPicked = null,
    int[]? CanEnterIfWon = null,
    int[]? CanEnterIfEntered = null,
    FakedResultRecord[]? Faked = null);

internal sealed record FakedResultRecord(TimeSpan Duration, Price Price);

internal sealed record CompetitionRewardRecord(RewardType Type, int Amount = 1, int Id = 0, bool FifthStar = false)
{
    public CompetitionReward ToReward(ContentPlace place)
    {
        place.Require(Amount > 0, "amount", "an amount is above 0");
        // A city or a clothing item is looked up by its id, and an unknown id stops the reading. A
        // currency needs no object, so its prize stays null and its id is ignored.
        IRewardable? prize = Type switch
        {
            RewardType.City => CityObjectList.All.WithId(Id) ?? throw place.Mistake("id", "there is no such city"),
            RewardType.ClothingItem => Catalogue.RequireClothing(Id, place.File, $"{place.Path}.id"),
            _ when Wallet.Of(Type) is not null => null,
            _ => throw place.Mistake("type", "a reward is a currency, a clothing item or a city"),
        };
        return new CompetitionReward(Type, Amount, prize) { IsTargetFifthStar = FifthStar };
    }
}
