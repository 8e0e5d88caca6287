/*
 * Carries an accepted challenge through the outbox to the backend. Send writes the player's entry,
 * accepts the challenge and reads back the start of the duel. OnDone then registers the duel
 * locally, while OnRefused takes the entry back, reopens the challenge on the screens and tells
 * the player.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Protocol;
using Vorlique.Services;
using static System.FormattableString;

namespace Vorlique.Game.Duels;

/// <summary>Accepts a friend's challenge, which starts the duel.</summary>
public sealed class AcceptedChallenge : Outgoing
{
    public CachedChallengeData challenge = new();
    public CompetitionEntry duel = new();
    /// <summary>
    /// Set at the end of Send and read by OnDone; zero means that no running duel was found.
    /// </summary>
    private long start;

    private DatabaseReference Entry => MultiplayerController.GetDatabaseReference(
        DatabaseShard.Default, Invariant($"Comps/{challenge.competitionID}/{Competitions.A}/{duel.uid}"));

    public override string Lane => CompetitionPlayerChallenges.Lane;

    public override async Task Send()
    {
        // The entry goes first, so it is in place when the challenge is accepted. The suffix keeps
        // this write's id apart from the one given to Accept.
        await Entry.Once(id + "-entry").SetRecordAsync(duel);
        await CompetitionPlayerChallenges.Accept(challenge, id);
        start = (await CompetitionPlayerChallenges.MarkersWith(challenge.playerUID).GetAsync())
            .Child(NodeKey.Of(challenge.competitionID)).AsLong();
    }

    public override void OnDone()
    {
        // An old copy of her save may hold an acceptance whose duel is over.
        if (start > 0)
        {
            // A competition that cannot be found is passed over without an error.
            CompetitionPlayerChallenges.FindCompetition(challenge.competitionID)
                ?.RegisterEnteredWithFriendOpponent(challenge, start, looksSeen: true);
            FileDatabase.ForceSave();
        }
    }

    public override void OnRefused()
    {
        // Send may have written the entry before the refusal, so it is removed here.
        Entry.RemoveAsync().InBackground();
        CompetitionPlayerChallenges.AnnounceReceived(challenge, isOpen: true);

        // Just after a start her friends are not known yet.
        var reason = IsWatched && !PlayerFriends.IsFriend(challenge.playerUID) ? " You are no longer friends." : "";
        var friend = FriendNames.Of(challenge.playerUID, duel.usrs[0].name);
        Alerts.Announce("OOPS!", $"Your duel with {friend} could not start.{reason}").Forget();
    }
}
