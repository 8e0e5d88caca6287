/*
 * Fills one row of a club list, for a member through Setup or for an applicant through
 * SetupRequest. Both end in Show, which stores the club and the person and sets the row's parts
 * from them. The button handlers read those two fields when pressed, so a row must have been set
 * up before it takes a press. Answers to a request share Respond, which changes the local club,
 * starts the backend call and then tells listeners such as MemberRequestPopup.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The row of a member, with her share of the challenge, or of an applicant, with her message.</summary>
public sealed partial class GuildMemberTab : Component
{
    private Image profilePicture = null!;
    private Label playerName = null!;
    private Label messageText = null!;
    private Button profileButton = null!;
    private Node moderator = null!;
    private Node removeButton = null!;
    private Node chatButton = null!;
    private Node unreadMark = null!;
    private Node acceptRequestButton = null!;
    private Node declineRequestButton = null!;
    private Share weeklyChallengeProgress = null!;
    private Share cityChallengeProgress = null!;
    private Guild guild = null!;
    private GuildMember currentlyDisplayedMember = null!;

    public void Setup(Guild club, GuildMember member) => Show(club, member, isRequest: false);

    public void SetupRequest(Guild club, GuildMember applicant) => Show(club, applicant, isRequest: true);

    public void TryRemovingPlayer()
    {
        // The row may be lent to another member while the question is open.
        var (club, member) = (guild, currentlyDisplayedMember);
        var question = $"Are you sure you want to kick {PlayerText.Inline(member.username)} from the club?";
        GuildPopUpManager.Confirm("Kick Member", question, "Kick", "Cancel", () => club.RemoveMember(member));
    }

    public void PressedRequestAccepter()
    {
        // She joins the local member list before Respond raises its event, so listeners that look
        // at the club already find her in it.
        guild.members.Add(currentlyDisplayedMember);
        Respond(GuildsLoader.RequestConfirmed);
    }

    public void RemoveRequest() => Respond(GuildsLoader.RequestDenied);

    public async Task PressedProfile()
    {
        var reading = MultiplayerController.WithOverlay(() => PlayerProfiles.GetBasePlayerProfileAsync(currentlyDisplayedMember.UID));
        // The profile arrives after a wait, by which time the row may be gone, and the read may
        // give nothing. In both cases no popup opens.
        if (await reading.OrDefault() is { } profile && this.Exists())
        {
            BaseScene.OpenOnce<GuildPlayerProfilePopup>(
                PopupNames.GUILD_PLAYER_PROFILE_POPUP_NAME, popup => popup.Setup(profile, online: false, out _));
        }
    }

    public void OpenChatWithMember() => PlayerChat.InitiateChat(currentlyDisplayedMember.UID);

    /// <summary>
    /// The event's arguments are ignored. On each change the row asks again about its own member,
    /// so it need not know whom the event concerns.
    /// </summary>
    protected override void OnEnable() => this.Listen(EventManager.OnUnreadPlayerMessageStatusChanged, (_, _) => ShowUnread());

    private void ShowUnread() => unreadMark.Active = PlayerChat.HasUnreadMessagesFromPlayer(currentlyDisplayedMember.UID);

    // Rows pass between the two lists, so every part is set each time.
    private void Show(Guild club, GuildMember member, bool isRequest)
    {
        (guild, currentlyDisplayedMember) = (club, member);
        Node.Name = member.username;
        profilePicture.Picture = PlayerIcon.AllIcons.GetSpriteByID(member.iconID);
        playerName.Text = member.username + (member.player ? " (You)" : "");
        profileButton.Interactable = !member.player;
        moderator.Active = member.moderator;
        // Chat needs a member rather than an applicant, someone other than the player, a club that
        // the player is in, and a member who is not a house player. A visitor therefore sees the
        // same rows without chat buttons.
        chatButton.Active = !isRequest && !member.player && club.GetPlayer() is not null && !PlayerProfiles.IsHousePlayer(member.UID);
        ShowUnread();
        removeButton.Active = !isRequest && club.IsModeratedByPlayer && !member.player;
        declineRequestButton.Active = isRequest && club.IsModeratedByPlayer;
        // Builds on the decline button set just above, so the order matters. In a full club the
        // moderator can still decline an applicant but not accept her.
        acceptRequestButton.Active = declineRequestButton.Active && !club.IsFull;
        messageText.Text = member.message;
        messageText.Node.Active = isRequest && member.message != "";
        weeklyChallengeProgress.Node.Active = !isRequest;
        cityChallengeProgress.Node.Active = !isRequest && club.challengeDifficulty == Guild.ChallengeDifficulty.hard;
        SetupChallengeProgress(member.challengeProgress, club.challengeDifficulty);
    }

    private void SetupChallengeProgress(ChallengeProgress progress, Guild.ChallengeDifficulty difficulty)
    {
        var stars = GuildCompetitionAndChallegeInfo.GetDifficultyStats(difficulty);
        // Without a chosen difficulty the stars are passed as not counting. The city share below
        // is always passed as counting, because Show hides its node unless the difficulty is hard.
        weeklyChallengeProgress.Show(progress.starsCollected, stars, counts: difficulty != Guild.ChallengeDifficulty.notSelected);
        cityChallengeProgress.Show(progress.cityCompetitions, GuildCompetitionAndChallegeInfo.hardCities, counts: true);
    }

    private void Respond(Func<Guild, GuildMember, Task> send)
    {
        // The request must be gone before the event below, because the open request list drops the
        // rows whose request is no longer recorded.
        guild.memberRequests.RemoveAll(request => request.UID == currentlyDisplayedMember.UID);
        // Not awaited, so the list reacts at once. The club and applicant are read here, before
        // the event, whose listeners may refill this very row with someone else.
        send(guild, currentlyDisplayedMember).Forget();
        EventManager.MemberRequestResponded();
    }
}
