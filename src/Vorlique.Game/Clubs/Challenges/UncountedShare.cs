using Vorlique.Game.Online;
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

    /// <summary>What an older game found in her share before it tried to add this.</summary>
    public string sumBefore = "";

    public override bool IsReady => challenge != "" || GuildsLoader.KnowsClub;

    /// <summary>Adds it to her club's challenge of that week, unless she has no club or the week is not about its city.</summary>
    public bool TryAssign(string week)
    {
        (challenge, club) = (week, GuildsLoader.playerGuildName);
        return club != "" && (command != ADD_CITY_KEYWORD || (challenge == GetChallengeID() && IsCityOfChallenge(city)));
    }

    public override async Task Send()
    {
        if (challenge == "" && !TryAssign(ChallengeAt(wonAt)))
        {
            return;
        }

        var shares = GuildsLoader.databaseChallengeReference.Child(challenge).Child(club);
        var me = MultiplayerController.LocalUserUID;
        if (sumBefore == "" || sumBefore == (await shares.GetAsync()).Child(me).Json)
        {
            await shares.Child(me).Child(command).Once(id).SetAsync(amount);
        }
    }
}
