/*
 * Lists a club's applicants in rows borrowed from the pool that the club window passes to Setup.
 * Setup copies the requests, and each answer given in a row raises an event that leads to
 * ChangedRequestsAmount, which drops the answered ones and redraws. The popup closes itself when
 * nobody is left or the club is full.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>Those who ask to join. Every member may read their messages; only the moderator answers.</summary>
public sealed class MemberRequestPopup : Popup
{
    private Node contentFolder = null!;
    private Label hint = null!;
    private Guild guild = null!;
    /// <summary>
    /// A copy of the club's requests, so that removals from the club's own list do not alter it
    /// until ChangedRequestsAmount compares the two.
    /// </summary>
    private List<GuildMember> waiting = [];
    private RowPool<GuildMemberTab> rows = null!;

    public static Node Build()
    {
        var popup = new MemberRequestPopup();
        var list = Kit.Card().Spaced(0).Padded(Insets.Symmetric(24, 8)).As(out popup.contentFolder);
        return Kit.Sheet(popup, "Requests", popup.Close, Insets.Symmetric(40, 320),
            Kit.Caption().Bind(out popup.hint),
            Kit.ScrollDown(Kit.Column(list).Padded(20)).Flexible()).With(new ClosesWithClub());
    }

    public void Setup(Guild club, RowPool<GuildMemberTab> pool)
    {
        (guild, rows, waiting) = (club, pool, [.. club.memberRequests]);
        hint.Text = club.IsModeratedByPlayer ? "Who will you let in?" : "Your moderator decides who joins.";
        ShowWaiting();
    }

    /// <summary>The list only shrinks while it is open, so that no newcomer slides under the moderator's finger.</summary>
    public void ChangedRequestsAmount()
    {
        if (waiting.RemoveAll(request => !guild.RequestsRecorded(request.UID)) > 0)
        {
            ShowWaiting();
        }

        // Checked even when nothing was removed. A full club closes the list although some may
        // still be waiting, since none of them could be accepted.
        if (waiting.Count == 0 || guild.IsFull)
        {
            Close();
        }
    }

    protected override void OnEnable() => this.Listen(EventManager.OnMemberRequestResponded, ChangedRequestsAmount);

    private void ShowWaiting() => rows.Fill(contentFolder, waiting, (tab, request) => tab.SetupRequest(guild, request));
}
