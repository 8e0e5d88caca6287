using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Duels;

// A write may happen although its answer never arrives. So a send, an acceptance and a refund are noted on disk before they are written,
// and whichever comes first confirms them: the answer, or their trace in the player's node.
public static partial class CompetitionPlayerChallenges
{
    /// <summary>Gives the player the duel that she is about to accept as soon as it is known to have started.</summary>
    internal static UnconfirmedAcceptance NoteAcceptance(CompetitionPlayerChallenge challenge)
    {
        var acceptance = new UnconfirmedAcceptance
        {
            playerUID = challenge.UserData.UID,
            competitionID = challenge.CompetitionServerID,
            settings = challenge.UserData.settings,
            time = MultiplayerController.ServerTime,
        };
        if (Record.Data.unconfirmedAcceptances.Find(acceptance.Replaces) is { } firstTry)
        {
            acceptance.time = Math.Min(firstTry.time, acceptance.time);
        }

        Note(Record.Data.unconfirmedAcceptances, acceptance);
        return acceptance;
    }

    internal static void Confirm(UnconfirmedAcceptance acceptance, long entryTime)
    {
        if (Strike(Record.Data.unconfirmedAcceptances, acceptance))
        {
            FindCompetition(acceptance.competitionID)?.RegisterEnteredWithFriendOpponent(acceptance, entryTime, looksSeen: true);
            FileDatabase.ForceSave();
        }
    }

    private static void ConfirmByTraces(DataSnapshot node)
    {
        Record.Data.unconfirmedRefunds.FindAll(refund => !node.Child("declined").Child(refund.key).Exists).ForEach(Confirm);
        foreach (var acceptance in Record.Data.unconfirmedAcceptances.ToList())
        {
            // A marker holds its duel's start. One that an earlier duel left behind is older than the shortest duel lasts.
            var marker = TraceOf(acceptance, node.Child("inProgress"));
            var started = marker.AsLong();
            if (acceptance.time - started < FindCompetition(acceptance.competitionID)?.RawDuration / 2)
            {
                Confirm(acceptance, started);
            }
            else if (!marker.Exists && !TraceOf(acceptance, node.Child("received")).Exists)
            {
                // While there is a marker the answer may still confirm it: a clock that was set back makes a new one look old.
                Strike(Record.Data.unconfirmedAcceptances, acceptance);
            }
        }
    }

    private static DataSnapshot TraceOf(CachedChallengeData challenge, DataSnapshot list) =>
        list.Child(challenge.playerUID).Child(challenge.competitionID.ToString(CultureInfo.InvariantCulture));

    private static async Task RemoveMarker(CachedChallengeData ending)
    {
        await MarkersWith(ending.playerUID).Child(ending.competitionID).RemoveAsync();
        Strike(Record.Data.unconfirmedEndings, ending);
    }

    /// <summary>A result can be taken offline. If the two have begun another duel since, the marker is that one's.</summary>
    private static void RepeatEndings()
    {
        foreach (var ending in Record.Data.unconfirmedEndings.ToList())
        {
            if (FindCompetition(ending.competitionID)?.HasDuelWith(ending.playerUID) == true)
            {
                Strike(Record.Data.unconfirmedEndings, ending);
            }
            else
            {
                RemoveMarker(ending).InBackground();
            }
        }
    }

    private static CachedChallengeData? UnconfirmedSend(string friendUID, int competitionID) =>
        Record.Data.unconfirmedSends.Find(send => send.Is(friendUID, competitionID));

    private static void Note<T>(List<T> list, T write) where T : CachedChallengeData
    {
        list.RemoveAll(write.Replaces);
        list.Add(write);
        Record.Save();
        FileDatabase.SaveFiles();
    }

    private static bool Strike<T>(List<T> list, T write)
    {
        var wasNoted = list.Remove(write);
        if (wasNoted)
        {
            Record.Save();
        }

        return wasNoted;
    }
}
