using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>A friend has accepted. The duel is in the save that counts before the record goes that tells of it.</summary>
public sealed class HeardAcceptance : Outgoing
{
    public string key = "";

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override async Task Send()
    {
        await Upload();
        await CompetitionPlayerChallenges.Accepted.Child(key).Once(id).RemoveAsync();
    }
}
