using Vorlique.Game.Competition;
using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>Takes the price of a challenge back that came to nothing. The record of that goes only once, whatever device asks.</summary>
public sealed class TakenRefund : Outgoing
{
    public string key = "";
    public EntryFee fee = new();

    /// <summary>An older game has tried, so a record that is gone may be its doing.</summary>
    public bool wasTried;

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override Task Send() => CompetitionPlayerChallenges.Declined.Child(key).Once(id).RemoveAsync();

    public override void OnDone() => CompetitionPlayerChallenges.Pay(fee);

    public override void OnRefused()
    {
        if (wasTried)
        {
            OnDone();
        }
    }
}
