using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

/// <summary>A challenge on its way to a friend. It is paid for, and counts as sent, from the start.</summary>
public sealed class SentChallenge : Outgoing
{
    public CachedChallengeData challenge = new();
    public FriendUserData look = new();

    public override string Lane => CompetitionPlayerChallenges.Lane;

    /// <summary>A refusal may come of the marker of an earlier duel that was never removed, so it is tried again without.</summary>
    public override async Task Send()
    {
        try
        {
            await Deliver();
        }
        catch (DatabaseException error)
            when (error.Error == BackendError.PermissionDenied && !CompetitionPlayerChallenges.IsDuel(challenge))
        {
            await CompetitionPlayerChallenges.MarkerOf(challenge).RemoveAsync();
            await Deliver();
        }
    }

    public override void OnRefused() => CompetitionPlayerChallenges.TakeBack(challenge, IsWatched);

    private Task Deliver() => CompetitionPlayerChallenges.NodeOf(challenge.playerUID)
        .Child("received").Child(look.UID).Child(challenge.competitionID).Once(id).SetRecordAsync(look);
}
