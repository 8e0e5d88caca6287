using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The box of one day of the streak.</summary>
public sealed class DailyRewardLootboxObject(string look, IReadOnlyList<ChancedReward> rewards, int canUnlockAdditionalRewards)
    : LootboxObject<ChancedReward>(look, rewards)
{
    public Picture DailyCardBackgroundSprite { get; } = EconomyArt.Load($"boxes/{look}-card");

    /// <summary>How many envelopes may be opened after the first, for an advertisement each.</summary>
    public int CanUnlockAdditionalRewards => canUnlockAdditionalRewards;

    public override void Reward() => BaseScene.Instance?.OpenPopup<LootboxCardSelectionPopup>(
        PopupNames.LOOTBOX_CARD_SELECTION_POPUP_NAME,
        popup =>
        {
            Notifications.Instance?.Hide();
            popup.Setup(this);
            popup.OnSuccessfulLootboxRewardClaim += FinalizeClaim;
        },
        darkenBackground: false,
        closeOnBackgroundClick: false);
}
