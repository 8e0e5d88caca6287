using Vorlique.Game.Online;

namespace Vorlique.Game.Duels;

/// <summary>The player is done with a duel, which lets the two have another in that competition.</summary>
public sealed class EndedDuel : Outgoing
{
    public CachedChallengeData duel = new();

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override Task Send() => CompetitionPlayerChallenges.MarkerOf(duel).Once(id).RemoveAsync();
}
