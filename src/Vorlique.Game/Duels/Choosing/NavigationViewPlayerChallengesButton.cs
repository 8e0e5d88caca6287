/*
 * Puts a button in the menu that toggles the challenges popup, and that explains itself through a
 * separate popup while SocialLock is locked.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>The menu's way to the challenges that are open.</summary>
public sealed class NavigationViewPlayerChallengesButton() : NavigationViewBaseButton("Challenges", Icons.Duel)
{
    public override bool IsLocked() => SocialLock.IsLocked;

    /// <summary>
    /// This name has to match the one in OnButtonClick, or the button would show focus for another
    /// popup.
    /// </summary>
    public override bool InFocus() => IsOpen(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME);

    public override void OnButtonClick() => TogglePopup(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME, withBackdrop: true);

    protected override void OnWake() => this.HideWhileAlone();

    protected override void ExplainLock() => SocialLock.Explain(PopupNames.UNLOCK_CHALLENGES_FEATURE_POPUP_NAME);
}
