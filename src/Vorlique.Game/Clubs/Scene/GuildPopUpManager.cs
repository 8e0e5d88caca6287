using Vorlique.Game.Core;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>The clubs scene. It shows either the list of clubs or one club's window, and redraws as the service reports changes.</summary>
public sealed partial class GuildPopUpManager : MonoSingleton<GuildPopUpManager>
{
    /// <summary>Also the most requests that a club holds.</summary>
    public const int maxGuildMembers = Limits.ClubMembers;

    private GuildList guildList = null!;
    private GuildWindow guildWindow = null!;
    private IDisposable? visit;

    /// <summary>The club that the window shows, or last showed.</summary>
    public Guild? currentlyOpened { get; private set; }

    public RowPool<GuildTab> guildTabPool { get; private set; } = null!;

    public RowPool<GuildMemberTab> memberTabPool { get; private set; } = null!;

    private Guild? Visible => guildWindow.Node.Active ? currentlyOpened : null;

    public static string CountOfMembers(int count) => FormattableString.Invariant($"{count}/{maxGuildMembers}");

    /// <summary>Asks before something about her club that cannot be undone.</summary>
    public static void Confirm(string title, string text, string yes, string no, Action onYes) =>
        YesNoAlertPopup.Ask(title, text, onYes, yes: yes, no: no, stacked: true)?.Node.Add(new ClosesWithClub());

    public void OpenGuildList()
    {
        guildWindow.Node.Active = false;
        guildList.Node.Active = true;
        guildList.ShowMembership();
    }

    /// <summary>Loads a club and shows it. No name means the club that was shown last.</summary>
    public void OpenGuild(string? guildName)
    {
        if ((string.IsNullOrEmpty(guildName) ? currentlyOpened?.name : guildName) is { } name)
        {
            GuildsLoader.LoadGuild(name).Forget();
        }
        else
        {
            OpenGuildList();
        }
    }

    public void OpenMyGuild() => OpenGuild(GuildsLoader.playerGuildName);

    /// <summary>Shows a club that has been loaded, or the list when there is none.</summary>
    public void Show(Guild? guild)
    {
        currentlyOpened = guild;
        SelectGuildWindowToOpen();
        visit?.Dispose();
        if (guild is not null && guild != GuildsLoader.playerGuild)
        {
            visit = GuildsLoader.Follow(guild);
            guildWindow.WhenDisabled(visit.Dispose);
        }
    }

    public void SelectGuildWindowToOpen()
    {
        if (currentlyOpened is null)
        {
            OpenGuildList();
            return;
        }

        guildList.Node.Active = false;
        guildWindow.Node.Active = true;
        guildWindow.OpenWindow(currentlyOpened);
    }

    public void Redraw() => WithVisible(guildWindow.OpenWindow);

    public void ChangedMembersList() => WithVisible(guildWindow.UpdateMemberList);

    public void UpdateChallengeInfo() => Redraw();

    public void GuildIconChanged() => WithVisible(_ => guildWindow.UpdateGuildIcon());

    public void OpenChat()
    {
        if (currentlyOpened is { } guild)
        {
            GuildChat.InitiateChat(guild);
        }
    }

    public void RequestSent() => guildWindow.RequestSent();

    /// <summary>She was kicked, or her club was disbanded. She leaves its page, but no other, and no search.</summary>
    public void PlayerWasPutOut(string club)
    {
        if (Visible is { } shown && shown.name != club)
        {
            Redraw();
        }
        else
        {
            Show(null);
        }

        ToastSystem.Show("You are no longer in a club");
    }

    public void TryLeavingGuild() => Confirm("Leaving Club", "Do you really want to leave this club?", "Yes, I'm Sure", "Stay", LeaveGuild);

    public void TryDisbandingGuild() => Confirm(
        "Disband Club",
        "Are you sure you want to disband this club? This means that the club no longer exists and all members, achievements will be "
            + "deleted.",
        "Disband",
        "Stay",
        DisbandGuild);

    /// <summary>The last member to leave disbands the club.</summary>
    public void LeaveGuild()
    {
        if (GuildsLoader.playerGuild is { members.Count: >= 2 } guild && guild.GetPlayer() is { } player)
        {
            GuildsLoader.PlayerLeftTheGuild();
            guild.RemoveMember(player);
            OpenGuildList();
        }
        else
        {
            DisbandGuild();
        }
    }

    public void DisbandGuild()
    {
        if (GuildsLoader.playerGuild is { } guild)
        {
            GuildsLoader.PlayerLeftTheGuild();
            GuildsLoader.GuildDisbanded(guild).Forget();
        }
    }

    protected override void OnFirstFrame()
    {
        OpenStartingScene().Forget();
        WelcomeToClubsPopup.TryShow();
    }

    /// <summary>Her own club if she has one, also when it failed to load earlier; the list if that shows nothing.</summary>
    private async Task OpenStartingScene()
    {
        if (GuildsLoader.playerGuildName != "")
        {
            await GuildsLoader.LoadGuild(GuildsLoader.playerGuildName);
            GuildsLoader.Refresh();
        }

        if (this.Exists() && currentlyOpened is null)
        {
            OpenGuildList();
        }
    }

    private void WithVisible(Action<Guild> draw)
    {
        if (Visible is { } guild)
        {
            draw(guild);
        }
    }
}
