/*
 * Offers the club menu as a dialog in which each choice is handed to the current GuildPopUpManager
 * and the menu then closes. Build creates the popup and binds its disband button, which Setup then
 * shows or hides, so Build has to come first.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The ways out of the player's club: to look at others, to leave it and, for its moderator, to disband it.</summary>
public sealed class GuildMenuPopup : Popup
{
    private Node disbandClubButton = null!;

    public static Node Build()
    {
        var popup = new GuildMenuPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Club),
            Kit.Heading("Your club"),
            Kit.OtherButton("Visit other clubs", popup.VisitOtherClubs, Icons.Search),
            Kit.QuietButton("Leave club", popup.LeaveClub, Icons.Exit),
            Kit.QuietButton("Disband club", popup.DisbandGuild, Icons.Trash).As(out popup.disbandClubButton),
            Kit.CornerClose(popup.Close)).With(new ClosesWithClub());
    }

    public void Setup(bool isModerator) => disbandClubButton.Active = isModerator;

    public void VisitOtherClubs() => Choose(scene => scene.OpenGuildList());

    public void LeaveClub() => Choose(scene => scene.TryLeavingGuild());

    public void DisbandGuild() => Choose(scene => scene.TryDisbandingGuild());

    /// <summary>
    /// Shared by the three choices. It needs a live GuildPopUpManager, since the action uses the
    /// instance straight away, before the menu closes.
    /// </summary>
    private void Choose(Action<GuildPopUpManager> action)
    {
        action(GuildPopUpManager.instance!);
        Close();
    }
}
