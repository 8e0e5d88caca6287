/*
 * Shows one reward of a level as a card, grants it when the level-up popup says so, and opens an
 * explanation on a tap.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>One of the two rewards in the level-up popup. Tapping it explains the reward.</summary>
public sealed class LevelUpPopupRewardView(PlayerLevel level, LevelRewardObject slot) : Component
{
    private bool IsPremium => slot == level.PremiumTierReward;

    public Node Build() => LevelRewardCard.Build(slot, IsPremium, OnButtonClicked).Sized(400, 330).With(this);

    /// <summary>
    /// Does not check whether the slot is claimed: the popup makes views for unclaimed slots only
    /// and guards against a second press.
    /// </summary>
    public void Claim()
    {
        slot.Reward();
        CurrencyEffect.CreateEffect(slot.LevelReward.Type, Node);
    }

    private void OnButtonClicked()
    {
        if (!Transition.IsBusy && !slot.IsClaimed)
        {
            BaseScene.OpenOnce<LevelRewardPopup>(PopupNames.LEVEL_REWARD_POPUP_NAME, popup =>
            {
                popup.Setup(slot, PlayerLevelSystem.CurrentPlayerLevel.LevelID >= level.LevelID, IsPremium, level.LevelID);
                // Claiming stays with the level-up popup's own button.
                popup.DecideBottomButtonState(false);
            });
        }
    }
}
