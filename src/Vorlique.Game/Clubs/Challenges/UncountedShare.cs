using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

/// <summary>What a result adds to the player's share of her club's challenge in the week in which she won it.</summary>
public sealed class UncountedShare : Outgoing
{
    public string challenge = "";
    public string club = "";
    public string command = "";
    public int amount;

    /// <summary>What an older game found in her share before it tried to add this.</summary>
    public string sumBefore = "";

    public override async Task Send()
    {
        var shares = GuildsLoader.databaseChallengeReference.Child(challenge).Child(club);
        var me = MultiplayerController.LocalUserUID;
        if (sumBefore == "" || sumBefore == (await shares.GetAsync()).Child(me).Json)
        {
            await shares.Child(me).Child(command).Once(id).SetAsync(amount);
        }
    }
}
