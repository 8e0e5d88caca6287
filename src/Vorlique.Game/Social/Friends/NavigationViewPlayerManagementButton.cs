/*
 * Leads from the menu to the friends popup, opened on its Friends tab. SocialLock decides whether
 * the button is locked and explains it, and the focus is read from the scene, so no state is kept
 * here.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The menu's way to the player's friends.</summary>
public sealed class NavigationViewPlayerManagementButton() : NavigationViewBaseButton("Friends", Icons.Friends)
{
    public override bool IsLocked() => SocialLock.IsLocked;

    public override bool InFocus() => BaseScene.Shows<ManageFriendsPopup>();

    public override void OnButtonClick()
    {
        ContextualMenu.Instance?.Close();
        ManageFriendsPopup.Open(FriendTabType.Friends);
    }

    protected override void OnWake() => this.HideWhileAlone();

    protected override void ExplainLock() => SocialLock.Explain(PopupNames.UNLOCK_FRIENDS_FEATURE_POPUP_NAME);
}
