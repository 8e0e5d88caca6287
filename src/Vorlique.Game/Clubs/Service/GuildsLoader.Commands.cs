using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

// A command is one write of a small value. The backend carries it out, and the listeners bring the result.
public static partial class GuildsLoader
{
    private const string COMMAND_KEYWORD = "command";
    private const string RESPONSE_KEYWORD = "response";
    private const string CHANGE_DESCRIPTION_KEYWORD = "changeDescription";
    private const string REFRESH_KEYWORD = "refresh";
    private const int GUILD_DISBANDED_VALUE = 0;
    private const int MEMBER_REMOVED_VALUE = 0;
    private const int REQUEST_CONFIRMED_VALUE = ClubAnswers.Accept;
    private const int REQUEST_DENIED_VALUE = ClubAnswers.Refuse;

    /// <summary>Takes the price and founds a club, or says why not. The club opens once the player's profile names it.</summary>
    public static async Task<bool> TryCreateGuildAsync(Guild guildToCreate, int price = 0)
    {
        if (string.IsNullOrWhiteSpace(guildToCreate.name) || !NodeKey.IsLegal(guildToCreate.name))
        {
            OpenErrorPopup("Failed to create new Guild");
            return false;
        }

        var club = Outbox.All<FoundedClub>().FirstOrDefault();
        if (club is null)
        {
            club = new FoundedClub { name = guildToCreate.name, core = guildToCreate.guildCore, price = price };
            BucksSystem.SpendBucks(price);
            Outbox.Add(club);
        }

        if (!await MultiplayerController.WithOverlay(() => Outbox.TrySettle(club)))
        {
            OpenErrorPopup($"'{club.name}' will be created {(MultiplayerController.FirebaseAvailable() ? "soon" : "as soon as you are online")}");
        }
        else if (club.WasRefused)
        {
            OpenErrorPopup($"Guild '{club.name}' already exists");
        }

        return !club.WasRefused;
    }

    /// <summary>Leaves the club or, for its moderator, puts another member out.</summary>
    public static Task RemoveMember(Guild guild, GuildMember member) => MultiplayerController.WithOverlay(
        () => Send(guild, $"members/{member.UID}/{COMMAND_KEYWORD}", MEMBER_REMOVED_VALUE, "Failed to remove Member"));

    public static Task RequestConfirmed(Guild guild, GuildMember member) =>
        Send(guild, $"memberRequests/{member.UID}/{RESPONSE_KEYWORD}", REQUEST_CONFIRMED_VALUE, "Failed to add new member");

    public static Task RequestDenied(Guild guild, GuildMember member) =>
        Send(guild, $"memberRequests/{member.UID}/{RESPONSE_KEYWORD}", REQUEST_DENIED_VALUE, "Failed to remove Member request");

    public static Task<bool> ChangeDescription(Guild guild, string description) => MultiplayerController.WithOverlay(
        () => Send(guild, CHANGE_DESCRIPTION_KEYWORD, description, "Failed to change description"));

    public static Task ChangedChallengeDifficulty(Guild guild) =>
        Send(guild, "challengeDifficulty", (int)guild.challengeDifficulty, "Failed to select challenge difficulty");

    /// <summary>Disbands the club, and shows the list once it is gone.</summary>
    public static async Task GuildDisbanded(Guild guild)
    {
        if (await MultiplayerController.WithOverlay(
            () => Send(guild, COMMAND_KEYWORD, GUILD_DISBANDED_VALUE, "Failed to disband Guild")))
        {
            LoadGuildListAfterGuildRemoved(guild.name);
        }
    }

    /// <summary>Stamps the player's club as active. Her stamp moves it up the recommended list only if she is its moderator.</summary>
    public static void Refresh()
    {
        if (playerGuild is not { } guild)
        {
            return;
        }

        NodeOf(guild).Child(REFRESH_KEYWORD).SetServerTimeAsync().InBackground();
        if (guild.IsModeratedByPlayer)
        {
            databaseGuildListReference.Child(guild.name).Child("timestamp").SetServerTimeAsync().InBackground();
        }
    }

    private static DatabaseReference NodeOf(Guild guild) => databaseGuildsReference.Child(guild.name);

    private static void LoadGuildListAfterGuildRemoved(string name)
    {
        RemoveGuildFromRecommendedList(name);
        Scene?.Show(null);
    }

    private static async Task<bool> Send(Guild guild, string leaf, DataValue value, string failure)
    {
        var sessionEnd = SessionSteps.SessionEnd;
        guild.unansweredCommands++;
        var isDone = await NodeOf(guild).Child(leaf).Once().SetAsync(value).SucceedsOrReports();
        if (!isDone && !sessionEnd.IsCancellationRequested)
        {
            TakeBackDeparture(guild);

            // The backend may have let her go, and only its answer be lost.
            OpenErrorPopup(failure)?.Node.Add(new ClosesWithClub());
        }

        guild.unansweredCommands--;
        if (guild == playerGuild)
        {
            ShowNews(guild);
        }

        return isDone;
    }

    private static void TakeBackDeparture(Guild guild)
    {
        if (Membership.TryReturnTo(guild))
        {
            AssignPlayerGuild(guild);
            Scene?.OpenMyGuild();
        }
    }
}
