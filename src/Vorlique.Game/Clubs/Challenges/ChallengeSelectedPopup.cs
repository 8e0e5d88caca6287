/*
 * Announces a chosen difficulty by way of a stored flag per challenge. TryShow decides whether to
 * open, Build makes the dialog with an empty details column, and Setup fills that column for the
 * club.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>Tells a member what the moderator has chosen for the running challenge.</summary>
public sealed class ChallengeSelectedPopup : Popup
{
    private const string CHALLENGE_POPUP_SAVE = "ChallengePopup";

    private Node details = null!;

    /// <summary>Opens once for each challenge on this device, and not before the club has chosen.</summary>
    public static void TryShow(Guild club)
    {
        // The key changes with season and week, so each challenge has its own flag: season 3,
        // challenge 2 gives ChallengePopupchallenge32.
        var shown = CHALLENGE_POPUP_SAVE + GuildCompetitionAndChallegeInfo.GetChallengeID();
        if (club.RunningChallenge?.challengeDifficulty is > Guild.ChallengeDifficulty.notSelected and var difficulty
            && Preferences.GetInt(shown) == 0)
        {
            // Set before opening, so a repeated call finds 1 and stops.
            Preferences.SetInt(shown, 1);
            BaseScene.OpenOnce<ChallengeSelectedPopup>(PopupNames.CHALLENGE_SELECTED_POPUP_NAME, popup => popup.Setup(club, difficulty));
        }
    }

    public static Node Build()
    {
        var popup = new ChallengeSelectedPopup();
        return Kit.Dialog(popup,
            Kit.Heading("This week's challenge"),
            Kit.Column().As(out popup.details),
            Kit.Caption("That is your part of a full week. If you joined later, any star helps: the club's goal stays the same."),
            Kit.MainButton("Let's go!", popup.Close).AnsweringEscape()).With(new ClosesWithClub());
    }

    /// <summary>
    /// Needs the column that Build assigned, so it runs as the callback of OpenOnce.
    /// </summary>
    private void Setup(Guild club, Guild.ChallengeDifficulty difficulty) => details.Holding(
        club.BuildLastResult(),
        difficulty.BuildStars(144),
        Kit.Text(difficulty.Title(), Theme.Title, Theme.DeepLilac),
        Kit.Card(difficulty.BuildTarget(Theme.Body), difficulty.BuildCities(200)));
}
