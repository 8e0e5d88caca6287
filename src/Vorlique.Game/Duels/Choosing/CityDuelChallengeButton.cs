/*
 * Leads to a duel in two steps: a click opens a selection of the current city's competitions, and
 * the chosen one goes on to CompetitionChooseFriendPopup.Open. Whether the button is locked, and
 * how that is explained, comes from SocialLock.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>Lets the player pick one of her city's competitions, and then a friend to challenge in it.</summary>
public sealed class CityDuelChallengeButton() : CityButton("Duel", Icons.Duel)
{
    protected override bool HasJustOpened => SocialLock.HasJustOpened;

    public override bool IsLocked() => SocialLock.IsLocked;

    public override bool CanClick() => !Transition.IsBusy && CityObject.CurrentlyAt is not null;

    public override void OnButtonClick()
    {
        // CanClick tests the city too, but it is read again here, so without a current city a
        // click does nothing.
        if (CityObject.CurrentlyAt is { } city)
        {
            CompetitionSelectionPopup.Open(
                "CHALLENGE TO:", city.Competitions, (_, chosen) => CompetitionChooseFriendPopup.Open(chosen), closeOnBackgroundClick: true);
        }
    }

    protected override void OnWake() => this.HideWhileAlone();

    protected override void ExplainLock() => SocialLock.Explain(PopupNames.UNLOCK_CHALLENGES_FEATURE_POPUP_NAME);
}
