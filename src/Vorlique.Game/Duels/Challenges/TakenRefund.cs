using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>Takes the price of a declined challenge back. The record of the decline goes only once, whatever device asks.</summary>
public sealed class TakenRefund : Outgoing
{
    public string key = "";
    public int competitionID;

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override async Task Send()
    {
        await Upload();
        await CompetitionPlayerChallenges.Declined(key).Once(id).RemoveAsync();
    }

    public override void OnDone() => CompetitionPlayerChallenges.Pay(competitionID);
}
