using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

public static partial class GuildsLoader
{
    private static IDisposable? clubListener;
    private static IDisposable? progressListener;
    private static IDisposable? messagesListener;

    /// <summary>
    /// Reads a club, unless it is the player's own live one, and shows it if she is in the clubs scene. Nothing changes when it is gone or
    /// cannot be read, or when she has left it meanwhile.
    /// </summary>
    public static async Task LoadGuild(string guildName)
    {
        var isHers = guildName == playerGuildName;
        var guild = playerGuild?.name == guildName ? playerGuild : await Read().WaitAsync(SessionSteps.SessionEnd);
        if (guild is null || (isHers && guildName != playerGuildName))
        {
            return;
        }

        if (Membership.TryFill(guild))
        {
            AssignPlayerGuild(guild);
        }

        Scene?.Show(guildName == playerGuildName ? playerGuild : guild);

        Task<Guild?> Read() => GuildCheckScene.CheckIfCurrentSceneChangedFromGuild()
            ? ReadGuild(guildName)
            : MultiplayerController.WithOverlay(() => ReadGuild(guildName));
    }

    /// <summary>Moves the player's club on to the challenge that has just begun.</summary>
    public static void NewChallengeStarted()
    {
        if (playerGuild is { } guild)
        {
            guild.ReadProgress(null);
            guild.Revert();
            SetupSubscribers(guild);
            Refresh();
        }
    }

    /// <summary>Keeps a club that she looks at up to date, until the result is disposed.</summary>
    public static IDisposable Follow(Guild guild) => databaseGuildsReference.Child(guild.name).Watch(club => OnClubChanged(guild, club));

    private static DatabaseReference ProgressOf(string guildName) =>
        databaseChallengeReference.Child(GuildCompetitionAndChallegeInfo.GetChallengeID()).Child(guildName);

    private static async Task<Guild?> ReadGuild(string guildName)
    {
        if (!NodeKey.IsLegal(guildName) || await TryRead(databaseGuildsReference.Child(guildName)) is not { } club)
        {
            return null;
        }

        if (!club.Exists)
        {
            RemoveGuildFromRecommendedList(guildName);
            return null;
        }

        if (await TryRead(ProgressOf(guildName)) is not { } progress)
        {
            return null;
        }

        var guild = new Guild(guildName);
        guild.Read(club);
        guild.Revert();
        guild.ReadProgress(progress);
        return guild;
    }

    private static async Task<DataSnapshot?> TryRead(Query query)
    {
        var read = query.GetAsync();
        return await read.SucceedsOrReports() ? await read : null;
    }

    /// <summary>Hands over what she had earned in the club that she is out of, also what it had reached while her game was closed.</summary>
    private static async Task HandOver()
    {
        var name = Claims.Data.club;
        if (name != ""
            && await TryRead(PlayerProfiles.Own("formerClub")).WaitAsync(SessionSteps.SessionEnd) is { } former
            && Claims.Data.club == name)
        {
            var guild = new Guild(name);
            guild.Read(former.Child(name));
            guild.Revert();
            SeasonPrize.NoteLast(guild);
        }

        SeasonPrize.HandOverWaiting();
    }

    private static void AssignPlayerGuild(Guild guild)
    {
        FormerFee.Settle(guild);
        SeasonPrize.RecordJoining(guild);
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
        SetupSubscribers(guild);
    }

    // One command changes several parts of a club at once. Following the node as a whole never shows half of that.
    private static void SetupSubscribers(Guild guild)
    {
        UnsubscribeFromGuild();
        clubListener = Follow(guild);
        messagesListener = Node("JoinMessages").Child(guild.name).Watch(guild.ReadJoinMessages);
        progressListener = ProgressOf(guild.name).Watch(progress => OnProgressChanged(guild, progress));
    }

    private static void UnsubscribeFromGuild()
    {
        clubListener?.Dispose();
        progressListener?.Dispose();
        messagesListener?.Dispose();
    }

    private static void OnProgressChanged(Guild guild, DataSnapshot progress)
    {
        foreach (var stranger in guild.StrangersChangedIn(progress))
        {
            Log.Info("Could not find member in guild: " + stranger);
        }

        guild.ReadProgress(progress);
        Scene?.ChangedMembersList();
    }

    private static void OnClubChanged(Guild guild, DataSnapshot club)
    {
        if (club.Exists)
        {
            guild.Read(club);
            ShowNews(guild);
        }
        else if (guild.name != playerGuildName)
        {
            // Of the end of her own, her profile is about to tell.
            LoadGuildListAfterGuildRemoved(guild.name);
            Announcements.Post("OOPS!", "This club no longer exists.");
        }
    }

    /// <summary>Shows what the database last said of a club, unless it may be older than a command of hers.</summary>
    private static void ShowNews(Guild guild)
    {
        if (guild.unansweredCommands > 0)
        {
            return;
        }

        guild.Revert();
        GuildCompetitionAndChallegeInfo.CheckIfThereIsUnclaimedReward();
        EventManager.MemberRequestResponded();
        Scene?.Redraw();
    }
}
