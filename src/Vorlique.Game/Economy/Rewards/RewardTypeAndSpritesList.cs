using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>The picture of one kind of reward.</summary>
public sealed record RewardTypeAndSprites(RewardType Type, Picture Sprite);

/// <summary>The large pictures of the reward kinds: currency piles, buffs, bundles and unlocks.</summary>
public sealed class RewardTypeAndSpritesList(IEnumerable<RewardTypeAndSprites> entries) : ReferenceList<RewardTypeAndSprites>(entries)
{
    public static RewardTypeAndSpritesList Instance => field ??= new(
        Content.Read<Dictionary<RewardType, string>>("economy/reward-pictures.json")
            .Select(entry => new RewardTypeAndSprites(entry.Key, EconomyArt.Load(entry.Value))));

    public Picture? GetSprite(RewardType type) => Find(entry => entry.Type == type)?.Sprite;

    public Picture? GetSprite(LevelRewardObject slot) => GetSprite(slot.LevelReward.Type);
}
