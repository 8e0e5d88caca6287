using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>A friend has accepted. The duel is in her save, so the record that tells of it may go.</summary>
public sealed class HeardAcceptance : Outgoing
{
    public string key = "";

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override Task Send() => CompetitionPlayerChallenges.Accepted.Child(key).Once(id).RemoveAsync();
}
