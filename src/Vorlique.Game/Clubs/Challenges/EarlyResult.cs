using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

/// <summary>A result that the player took before her game had heard of her club.</summary>
public sealed class EarlyResult : Outgoing
{
    public int stars;
    public int cityID;

    public override bool IsReady => GuildsLoader.KnowsClub;

    public override Task Send() => Task.CompletedTask;

    public override void OnDone() => GuildCompetitionAndChallegeInfo.CompetitionCompleted(stars, cityID);
}
