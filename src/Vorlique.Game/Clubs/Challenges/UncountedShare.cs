using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;
using static Vorlique.Game.Clubs.GuildCompetitionAndChallegeInfo;

namespace Vorlique.Game.Clubs;

/// <summary>What a result adds to the player's share of her club's challenge in the week in which she won it.</summary>
public sealed class UncountedShare : Outgoing
{
    /// <summary>Empty until the game has heard of her club, which may take a while after a start.</summary>
    public string challenge = "";
    public string club = "";
    public string command = "";
    public int amount;

    /// <summary>The server id of the city in which she won it.</summary>
    public int city;

    /// <summary>The server time at which she won it.</summary>
    public long wonAt;

    /// <summary>Adds it to her club's challenge of that week, unless she has no club or the week is not about its city.</summary>
    public bool TryAssign(string week)
    {
        (challenge, club) = (week, GuildsLoader.playerGuildName);
        return club != "" && (command != ADD_CITY_KEYWORD || (challenge == GetChallengeID() && IsCityOfChallenge(city)));
    }

    public override Task Send()
    {
        if (challenge == "" && !GuildsLoader.KnowsClub)
        {
            throw new DatabaseException(BackendError.Unreachable, "Her club is not known yet.");
        }

        if (challenge == "" && !TryAssign(ChallengeAt(wonAt)))
        {
            return Task.CompletedTask;
        }

        FileDatabase.SaveFiles();
        return GuildsLoader.databaseChallengeReference
            .Child($"{challenge}/{club}/{MultiplayerController.LocalUserUID}/{command}").Once(id).SetAsync(amount);
    }
}
