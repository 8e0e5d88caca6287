using Vorlique.Game.Core;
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
    private const string CORE_KEYWORD = "core";
    private const int GUILD_DISBANDED_VALUE = 0;
    private const int MEMBER_REMOVED_VALUE = 0;
    private const int REQUEST_CONFIRMED_VALUE = 1;
    private const int REQUEST_DENIED_VALUE = 0;

    /// <summary>Founds a club, and tells whether it did. The club opens once the player's profile names it.</summary>
    public static async Task<bool> TryCreateGuildAsync(Guild guildToCreate)
    {
        if (string.IsNullOrWhiteSpace(guildToCreate.name) || !NodeKey.IsLegal(guildToCreate.name))
        {
            OpenErrorPopup("Failed to create new Guild");
            return false;
        }

        var node = NodeOf(guildToCreate);
        var created = await MultiplayerController.WithOverlay(() => node.Child(CORE_KEYWORD).SetRecordAsync(guildToCreate.guildCore)
            .ConfirmedBy(async () => (await node.GetAsync()).Child("core/moderator").AsText() == MultiplayerController.LocalUserUID)
            .Succeeds());
        if (!created)
        {
            OpenErrorPopup(MultiplayerController.FirebaseAvailable()
                ? $"Guild '{guildToCreate.name}' already exists"
                : "Failed to create new Guild");
        }

        return created;
    }

    /// <summary>Leaves the club or, for its moderator, puts another member out.</summary>
    public static Task RemoveMember(Guild guild, GuildMember member) => MultiplayerController.WithOverlay(
        () => Strike(guild, $"members/{member.UID}", COMMAND_KEYWORD, MEMBER_REMOVED_VALUE, "Failed to remove Member", reported: false));

    public static Task RequestConfirmed(Guild guild, GuildMember member) =>
        Strike(guild, $"memberRequests/{member.UID}", RESPONSE_KEYWORD, REQUEST_CONFIRMED_VALUE, "Failed to add new member");

    public static Task RequestDenied(Guild guild, GuildMember member) =>
        Strike(guild, $"memberRequests/{member.UID}", RESPONSE_KEYWORD, REQUEST_DENIED_VALUE, "Failed to remove Member request");

    public static Task<bool> ChangeDescription(Guild guild, string description) => MultiplayerController.WithOverlay(() => Send(
        guild,
        CHANGE_DESCRIPTION_KEYWORD,
        description,
        club => club.Child("core/description").AsText() == description,
        "Failed to change description"));

    public static Task ChangedChallengeDifficulty(Guild guild)
    {
        const string Leaf = "challengeDifficulty";
        var choice = guild.challengeDifficulty;
        return Send(guild, Leaf, (int)choice, club => club.Child(Leaf).AsDifficulty() == choice, "Failed to select challenge difficulty");
    }

    /// <summary>Disbands the club, and shows the list once it is gone.</summary>
    public static async Task GuildDisbanded(Guild guild)
    {
        if (await MultiplayerController.WithOverlay(
            () => Send(guild, COMMAND_KEYWORD, GUILD_DISBANDED_VALUE, club => !club.Exists, "Failed to disband Guild")))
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

    /// <summary>Sends a command that takes the row in which it is written off its list.</summary>
    private static Task<bool> Strike(Guild guild, string row, string command, int value, string failure, bool reported = true) =>
        Send(guild, $"{row}/{command}", value, club => !club.HasChild(row), failure, reported);

    /// <param name="isDone">Tells by the club whether the command was carried out, in case its answer is lost.</param>
    private static async Task<bool> Send(
        Guild guild, string leaf, DataValue value, Predicate<DataSnapshot> isDone, string failure, bool reported = true)
    {
        var started = session;
        guild.unansweredCommands++;
        try
        {
            await NodeOf(guild).Child(leaf).SetAsync(value).ConfirmedBy(async () => isDone(await NodeOf(guild).GetAsync()));
            return true;
        }
        catch (DatabaseException error)
        {
            if (reported)
            {
                error.Report();
            }

            if (session == started)
            {
                TakeBackDeparture(guild);
                OpenErrorPopup(failure);
            }

            return false;
        }
        finally
        {
            guild.unansweredCommands--;
            if (guild == playerGuild)
            {
                ShowNews(guild);
            }
        }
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
