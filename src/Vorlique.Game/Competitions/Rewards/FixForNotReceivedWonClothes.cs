using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Competition;

/// <summary>Shortly after a save has loaded, hands over the clothing prizes that its scores have earned and that it lacks.</summary>
public sealed class FixForNotReceivedWonClothes : Component
{
    private const float Delay = 1;

    protected override void OnEnable() => FileDatabase.WhenLoaded(OnDataLoaded);

    protected override void OnDisable() => FileDatabase.OnDataLoaded -= OnDataLoaded;

    private static void Repair()
    {
        foreach (var competition in CompetitionObjectList.All.Where(competition => competition is { TimesWon: > 0, TemporaryReward: null }))
        {
            if (competition.Rewards.Find(reward => reward.Type == RewardType.ClothingItem) is { } prize
                && competition.StarsHighScore >= prize.TargetStars)
            {
                prize.GiveRewardToPlayer();
            }
        }
    }

    private void OnDataLoaded() => Tween.Delay(Node, Delay, Repair);
}
