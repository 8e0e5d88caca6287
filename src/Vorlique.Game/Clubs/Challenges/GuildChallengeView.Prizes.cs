/*
 * Takes a prize from the click on its chest to its payment. ClickedReward finds the prize,
 * CollectPrize shows the gift and then the rewards, and the confirming click runs Claim. Claim
 * records first and pays second, then refreshes the chests and the flag for waiting prizes.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildChallengeView
{
    /// <param name="prizeSize">1 to 3 for the running season's tiers, 4 to 6 for the last season's.</param>
    public void ClickedReward(int prizeSize)
    {
        // A number outside the list gives null and the click does nothing.
        if (SeasonPrize.AllOf(guild).ElementAtOrDefault(prizeSize - 1) is { } prize)
        {
            CollectPrize(prize, showedGift: false);
        }
    }

    /// <summary>Presents a prize, the hat's in its gift first. Nothing is paid or saved until she confirms.</summary>
    public void CollectPrize(SeasonPrize prize, bool showedGift)
    {
        // Checked again when the gift calls back, as the prize may have been claimed in the
        // meantime.
        if (!prize.IsCollectable)
        {
            return;
        }

        // The gift's callback comes back here with showedGift true, which leads to the rewards
        // popup instead of a second gift.
        if (prize.HoldsHat && !showedGift)
        {
            BaseScene.OpenOnce<GuildGiftPopup>(
                PopupNames.GUILD_GIFT_POPUP,
                popup => popup.Setup(GuildRewards.Instance.GetHatID(prize.Season).Visual, () => CollectPrize(prize, showedGift: true)),
                closeOnBackgroundClick: false);
        }
        else
        {
            BaseScene.OpenOnce<GuildRewardsPopup>(
                PopupNames.GUILD_REWARDS_POPUP, popup => ShowRewards(popup, prize), closeOnBackgroundClick: false);
        }
    }

    private void ShowRewards(GuildRewardsPopup popup, SeasonPrize prize)
    {
        // Fetched once and passed on to Claim, so that what she is shown is what she is paid.
        var rewards = prize.Rewards();
        popup.CloseDelay = 0;
        popup.SetReward(rewards);
        popup.SetTitleText("Congratulations!");
        popup.SetBodyText("Claim rewards for completing Vorlique club challenges!");
        popup.SetupRewards(GuildRewards.Instance.GetRewardList(prize.Tier), prize.Difficulties);
        popup.ActionOnClick = () =>
        {
            Claim(prize, rewards);
            popup.Close();
        };
    }

    private void Claim(SeasonPrize prize, List<IRewardable> rewards)
    {
        // Pays only if the claim could be recorded, so a second confirmation of a recorded prize
        // must get false here.
        if (prize.TryRecordClaim())
        {
            rewards.ForEach(reward => reward.Reward());
            if (prize.HoldsHat)
            {
                ToastSystem.Show("Item unlocked!");
            }
        }

        CheckPrizeButtonActivation();
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
    }

    private void CheckPrizeButtonActivation()
    {
        var prizes = SeasonPrize.AllOf(guild).ToList();
        leftOverPrizes.Active = prizes.Skip(SeasonPrize.Tiers).Any(prize => prize.IsCollectable);
        foreach (var (index, prize) in prizes.Index())
        {
            // Chests of the running season stay visible in any state; those of the last season
            // only while they can be collected. The index is the one used in BuildChest, so the
            // order of AllOf must match it.
            chests[index].Node.Active = index < SeasonPrize.Tiers || prize.IsCollectable;
            chests[index].Show(prize);
        }
    }
}
