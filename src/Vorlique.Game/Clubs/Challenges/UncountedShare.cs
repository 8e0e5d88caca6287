using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

/// <summary>What a result adds to the player's share of her club's challenge in the week in which she won it.</summary>
public sealed class UncountedShare : Outgoing
{
    public string challenge = "";
    public string club = "";
    public string command = "";
    public int amount;

    public override Task Send()
    {
        FileDatabase.SaveFiles();
        return GuildsLoader.databaseChallengeReference
            .Child($"{challenge}/{club}/{MultiplayerController.LocalUserUID}/{command}").Once(id).SetAsync(amount);
    }
}
