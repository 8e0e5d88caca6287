using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;

namespace Vorlique.Game.Duels;

// What an older game has sent to the backend without an answer. It noted no looks, so none of it can be sent again.
public static partial class CompetitionPlayerChallenges
{
    private static void TakeOverOlderSave(CancellationToken sessionEnd)
    {
        var noted = Record.Data;
        TakeOverAcceptances([.. noted.unconfirmedAcceptances], sessionEnd).InBackground();

        // The price stayed paid. It is the challenge's until the backend has told what came of that.
        foreach (var sent in noted.unconfirmedSends.Where(sent => !IsDuel(sent)).ToList())
        {
            sent.fee = FindCompetition(sent.competitionID) is { } competition && competition.IsOwned()
                ? competition.Sell() ?? new EntryFee(competition.EntryPrice)
                : new EntryFee(Price.Free);
            AddSent(sent);
        }

        // In the oldest saves the challenge itself stands for what is due.
        foreach (var refund in noted.unconfirmedRefunds)
        {
            if (noted.dueRefunds.RemoveAll(due => due.key == refund.key) == 0)
            {
                RemoveSent(refund.playerUID, refund.competitionID);
            }

            Outbox.Add(new TakenRefund { key = refund.key, fee = FeeOf(refund), wasTried = true });
        }

        Outbox.Add(noted.unconfirmedEndings.Where(ending => !IsDuel(ending)).Select(ending => new EndedDuel { duel = ending }));
        (noted.unconfirmedSends, noted.unconfirmedRefunds, noted.unconfirmedEndings) = ([], [], []);
        Record.Save();
    }

    private static async Task TakeOverAcceptances(List<UnconfirmedAcceptance> acceptances, CancellationToken sessionEnd)
    {
        foreach (var acceptance in acceptances)
        {
            // A marker holds its duel's start. One that an earlier duel left behind is older than the shortest duel lasts.
            var started = (await MarkersWith(acceptance.playerUID).GetAsync().WaitAsync(sessionEnd))
                .Child(NodeKey.Of(acceptance.competitionID)).AsLong();
            if (FindCompetition(acceptance.competitionID) is { } competition
                && !IsDuel(acceptance)
                && acceptance.time - started < competition.RawDuration / 2)
            {
                competition.RegisterEnteredWithFriendOpponent(acceptance, started, looksSeen: true);
            }

            Record.Change(data => data.unconfirmedAcceptances.Remove(acceptance));
        }
    }
}
