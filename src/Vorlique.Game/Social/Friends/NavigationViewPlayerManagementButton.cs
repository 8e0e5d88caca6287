using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The menu's way to the player's friends.</summary>
public sealed class NavigationViewPlayerManagementButton() : NavigationViewBaseButton("Friends", Icons.Friends)
{
    private const int CompetitionsToEnterAmount = 10;

    public override bool IsLocked() => Statistics.TotalEnteredCompetitionsDuringLifetime() < CompetitionsToEnterAmount;

    public override bool InFocus() => BaseScene.Shows<ManageFriendsPopup>();

    public override void OnButtonClick()
    {
        if (IsLocked())
        {
            BaseUnlockFeaturePopup.Show<UnlockFeatureByCompetitionsEnteredPopup>(
                PopupNames.UNLOCK_FRIENDS_FEATURE_POPUP_NAME, popup => popup.Setup(CompetitionsToEnterAmount));
        }
        else if (BaseScene.Instance?.GetActivePopupOfType<ManageFriendsPopup>() is { } open)
        {
            open.Close();
        }
        else
        {
            ManageFriendsPopup.Open(FriendTabType.Friends);
        }
    }
}
