using Vorlique.Game.Competition;
using Vorlique.Game.Duels;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>Brings two friends to any stage of a duel, well dressed and without the screens. A competition goes by its index.</summary>
public static class StagedChallenges
{
    /// <summary>Pays nothing, and waits until the challenge has arrived.</summary>
    public static void Challenge(this Player player, Player friend, int competition = 0)
    {
        var (challenger, receiver) = (IdOf(player), IdOf(friend));
        player.Await(async () =>
        {
            var earlier = new CachedChallengeData { playerUID = receiver, competitionID = At(competition).ServerID };
            await CompetitionPlayerChallenges.MarkerOf(earlier).RemoveAsync();
            await At(competition).SendChallengeToSpecificPlayer(receiver, Look());
        });
        friend.Until(() => CompetitionPlayerChallenges.ChallengeExistsFromPlayer(At(competition), challenger));
    }

    public static void AcceptChallenge(this Player player, int competition = 0) => player.Await(() =>
        At(competition).FinalizeEnteringWithFriendOpponent(
            Look(),
            CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges()
                .First(challenge => challenge.Competition == At(competition))));

    /// <summary>The node of the two players' duel in the first competition, in the running or the stored list.</summary>
    public static string DuelWith(this Player player, Player friend, string list = "A") => Invariant(
        $"Default/live/Comps/{player.Get(() => At(0).ServerID)}/{list}/{MultiplayerController.GetCombinedUID(IdOf(player), IdOf(friend))}");

    /// <summary>Plays a duel in the first competition up to its end, with these votes.</summary>
    public static void FinishDuel(this Player challenger, Player friend, int likes, int friendLikes, int shows = 8)
    {
        challenger.Challenge(friend);
        friend.AcceptChallenge();
        foreach (var (leaf, value) in new[] { ("usrs/0/lc", likes), ("usrs/1/lc", friendLikes), ("sc", shows) })
        {
            challenger.World.Backend.SetAsync($"{challenger.DuelWith(friend)}/{leaf}", Invariant($"{value}")).GetAwaiter().GetResult();
        }

        challenger.Skip(TimeSpan.FromMilliseconds(challenger.Get(() => At(0).RawDuration)));
    }

    private static string IdOf(Player player) => player.Get(() => MultiplayerController.LocalUserUID);

    private static CompetitionObject At(int index) => CompetitionObjectList.All.ElementAt(index);

    private static CompetitionUserData Look()
    {
        var taste = PlayerUsername.Username.Sum(letter => letter);
        var background = Catalogue.Backgrounds.ElementAt(taste % Catalogue.Backgrounds.Count);
        var look = new Loadout(background, [.. new Stylist(taste).RandomClothes()]);
        return new CompetitionUserData(MultiplayerController.LocalUserUID, PlayerUsername.Username, look.ToIds(), 0);
    }
}
