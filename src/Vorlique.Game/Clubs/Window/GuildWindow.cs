/*
 * Shows one club and adapts its controls to the player's role there. OpenWindow stores the club,
 * works out the role and refreshes the parts in turn, and the private handlers then open popups
 * for that stored club. Member rows come from the scene's pool, which the request list borrows
 * from too, and Active(false) returns them. A sent or failed join request arrives through an event
 * and only changes the join controls. OnFrame waits for a quiet moment to announce the challenge.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Social;

namespace Vorlique.Game.Clubs;

/// <summary>One club's page, with the controls that fit the player's place in it.</summary>
public sealed partial class GuildWindow(GuildPopUpManager scene) : Component
{
    private ScrollView scroll = null!;
    private Label guildName = null!;
    private Image guildImage = null!;
    private Label guildDescription = null!;
    private Label memberAmount = null!;
    private Label requestsAmount = null!;
    private Label membersHint = null!;
    private Node requestsButton = null!;
    private Node contentFolder = null!;
    private Node menuButton = null!;
    private Node chatButton = null!;
    private Node backButton = null!;
    private Node editDescriptionButton = null!;
    private Node withoutGuildButtons = null!;
    private Node sendInvitation = null!;
    private Node invitationSent = null!;
    private Node maxMembersButton = null!;
    private Node maxRequestsButton = null!;
    private GuildChallengeView guildChallengeView = null!;
    /// <summary>
    /// Starts as an empty club rather than null, so that OpenWindow can compare names the first
    /// time it runs.
    /// </summary>
    private Guild guild = new("");
    /// <summary>
    /// Worked out only in OpenWindow, so a change of the player's place in the club shows once the
    /// window is opened again.
    /// </summary>
    private PlayerRoleInGuild role;

    /// <summary>A member is told of a new challenge once she has finished whatever lies over her club's page.</summary>
    private bool announcesChallenge;

    public enum PlayerRoleInGuild
    {
        withoutGuild = 0,

        /// <summary>She has a club, but not this one.</summary>
        visitor = 1,
        member = 2,
        moderator = 3,
    }

    public bool active { get; private set; }

    private bool Belongs => role is PlayerRoleInGuild.member or PlayerRoleInGuild.moderator;

    /// <summary>The player first, then those who have collected least. Without its moderator, a list keeps its order.</summary>
    public static IEnumerable<GuildMember> SortMemberList(Guild guildToOpen) => guildToOpen.GetModerator() is null
        ? guildToOpen.members
        : guildToOpen.members
            .OrderByDescending(member => member.player)
            .ThenBy(member => member.challengeProgress.starsCollected + member.challengeProgress.cityCompetitions);

    /// <summary>Also once it is accepted, until the club is loaded as hers.</summary>
    public static bool CheckIfPlayerSentRequest(Guild guildToOpen) =>
        guildToOpen.RequestsRecorded(MultiplayerController.LocalUserUID) || guildToOpen.GetPlayer() is not null;

    public void OpenWindow(Guild guildToOpen)
    {
        // The scroll position survives a redraw of the same club and is reset only for a different
        // one. The comparison has to come before the field is overwritten.
        if (guildToOpen.name != guild.name)
        {
            scroll.Offset = 0;
        }

        guild = guildToOpen;
        // The first case that fits wins. A player whose club is A is a visitor on B's page, even
        // if she moderates A, because moderation is asked only of her own club.
        role = GuildsLoader.playerGuildName == "" ? PlayerRoleInGuild.withoutGuild
            : GuildsLoader.playerGuildName != guild.name ? PlayerRoleInGuild.visitor
            : guild.IsModeratedByPlayer ? PlayerRoleInGuild.moderator
            : PlayerRoleInGuild.member;
        guildName.Text = guild.name;
        guildDescription.Text = guild.guildCore.description;
        menuButton.Active = Belongs;
        chatButton.Active = Belongs && !SocialLock.IsAlone;
        backButton.Active = role == PlayerRoleInGuild.visitor;
        editDescriptionButton.Active = role == PlayerRoleInGuild.moderator;
        withoutGuildButtons.Active = role == PlayerRoleInGuild.withoutGuild;
        SetInvitationSent(CheckIfPlayerSentRequest(guild));
        UpdateGuildIcon();
        ShowMembersHint();
        UpdateMemberRequests();
        // Must follow UpdateMemberRequests, which sets the requests button. The row is hidden only
        // for someone who belongs to the club and has neither button: a member with chat locked
        // and no requests waiting gets no empty row.
        chatButton.Parent!.Active = !Belongs || chatButton.Active || requestsButton.Active;
        guildChallengeView.FillInformation(guild);
        // Armed on each opening for a plain member, not for the moderator, and used up by OnFrame.
        announcesChallenge = role == PlayerRoleInGuild.member;
    }

    /// <summary>The club's picture is its moderator's icon, which her row shows too.</summary>
    public void UpdateGuildIcon()
    {
        // A club without a moderator falls back to the icon with ID 0.
        guildImage.Picture = PlayerIcon.AllIcons.GetSpriteByID(guild.GetModerator()?.iconID ?? 0);
        // The rows are filled again as well, since the moderator's row shows the same icon.
        UpdateMemberList(guild);
    }

    /// <summary>An inactive window gives its rows back.</summary>
    public void Active(bool activate)
    {
        active = activate;
        if (!active)
        {
            // Filling with an empty list leaves no row in use here, and the callback has nothing
            // to be called for.
            scene.memberTabPool.Fill<GuildMember>(contentFolder, [], (_, _) => { });
        }
    }

    public void UpdateMemberList(Guild guildToOpen)
    {
        memberAmount.Text = GuildPopUpManager.CountOfMembers(guildToOpen.members.Count) + " members";
        scene.memberTabPool.Fill(contentFolder, SortMemberList(guildToOpen), (tab, member) => tab.Setup(guildToOpen, member));
    }

    /// <summary>Shows her request without waiting for the backend.</summary>
    public void RequestSent() => OnRequestSent(true);

    protected override void OnWake() => this.ListenUntilDestroyed(EventManager.OnPlayerGuildRequestSent, OnRequestSent);

    protected override void OnFrame()
    {
        // Checked each frame until no transition runs and no popup is open. Without a current
        // scene the pattern fails, so the announcement keeps waiting.
        if (announcesChallenge && !Transition.InTransition && BaseScene.Instance is { CurrentlyOpenedPopups: 0 })
        {
            announcesChallenge = false;
            ChallengeSelectedPopup.TryShow(guild);
        }
    }

    private void OnRequestSent(bool sent)
    {
        guild.Revert();
        if (sent)
        {
            // Added after Revert, and only on success, so that the check below finds the player
            // among those waiting.
            guild.memberRequests.Add(new GuildMember(player: true));
        }

        // By the time that a request has failed, she may be looking at another club, which has one of hers.
        SetInvitationSent(CheckIfPlayerSentRequest(guild));
    }

    private void SetInvitationSent(bool sent)
    {
        // The order sets the priority. A player who has already asked sees that her request was
        // sent even if the club is full by now. The waiting list has the same limit as the
        // membership, so a club with room can still refuse new requests.
        var shown = sent ? invitationSent
            : guild.IsFull ? maxMembersButton
            : guild.memberRequests.Count >= GuildPopUpManager.maxGuildMembers ? maxRequestsButton
            : sendInvitation;
        // Exactly one of the four ends up active, so a control added to the choice above must be
        // added to this list too.
        Array.ForEach([sendInvitation, invitationSent, maxMembersButton, maxRequestsButton], control => control.Active = control == shown);
    }

    private void ShowMembersHint()
    {
        // May be null, in which case the number is simply missing from the text. The last line
        // hides the hint while no difficulty is selected.
        var stars = GuildCompetitionAndChallegeInfo.GetDifficultyStats(guild.challengeDifficulty)?.needed;
        // Null or zero needed cities add nothing. With 20 stars and 3 cities the hint reads "20
        // stars and 3 entries a week", and without cities "20 stars a week".
        var entries = guild.RunningChallenge?.neededCities is > 0 and var count ? FormattableString.Invariant($" and {count} entries") : "";
        membersHint.Text = FormattableString.Invariant(
            $"Each member's share is {stars} stars{entries} a week.");
        membersHint.Node.Active = guild.challengeDifficulty != Guild.ChallengeDifficulty.notSelected;
    }

    private void UpdateMemberRequests()
    {
        // Plain members see the button too, as they may read the requests. It goes away in a full
        // club, where nobody could be let in.
        requestsButton.Active = Belongs && guild.memberRequests.Count > 0 && !guild.IsFull;
        requestsAmount.Text = guild.memberRequests.Count.ToString(CultureInfo.InvariantCulture);
    }

    private void OpenJoinGuildPopup() =>
        BaseScene.OpenOnce<JoinGuildPopup>(PopupNames.JOIN_GUILD_POPUP_NAME, popup => popup.Setup(guild), closeOnBackgroundClick: false);

    private void OpenRequestsListPopup() => BaseScene.OpenOnce<MemberRequestPopup>(PopupNames.MEMBER_REQUESTS_POPUP, popup =>
    {
        popup.Setup(guild, scene.memberTabPool);
        // The popup can change both the members and the requests of this club, so the page is
        // drawn again once it closes.
        popup.onClose += scene.Redraw;
    });

    private void OpenGuildMeniuPopup() =>
        BaseScene.OpenOnce<GuildMenuPopup>(PopupNames.CLUB_MENU_POPUP, popup => popup.Setup(guild.IsModeratedByPlayer));

    private void OpenChallengeSelection() => BaseScene.OpenOnce<GuildChallengeDifficultySelectionPopup>(
        PopupNames.DIFFICULTY_SELECTION_POPUP, popup => popup.Setup(guild), closeOnBackgroundClick: false);

    private void OpenChangeDescription() =>
        BaseScene.OpenOnce<DescriptionChangePopup>(PopupNames.DESCRIPTION_CHANGE_POPUP_NAME, popup => popup.Setup(guild));
}
