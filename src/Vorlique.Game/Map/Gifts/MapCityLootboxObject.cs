using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Map;

/// <summary>The one gift of a city, which is collected by being there.</summary>
public sealed class MapCityLootboxObject(CityObject city, string look, Vector2 offset, IReadOnlyList<CompetitionReward> rewards)
    : LootboxObject<CompetitionReward>(look, rewards)
{
    private const string SAVE_ID_PREFIX = "MapCityGiftBox_";

    private readonly SavedRecord<BoolSaveData> claim = new(SAVE_ID_PREFIX + city.Name);

    public CityObject CityThatMustBeUnlocked => city;

    /// <summary>Where the box stands, in interface units from the city.</summary>
    public Vector2 Offset => offset;

    public bool IsClaimed
    {
        get => claim.Data.value;
        set => claim.Change(data => data.value = value);
    }

    public override bool IsOwned() => !city.Locked && CityObject.CurrentlyAt == city;

    public override void Reward()
    {
        if (!IsClaimed)
        {
            Rewards.ForEach(reward => reward.GiveRewardToPlayer());
            IsClaimed = true;
            FinalizeClaim();
        }
    }
}
