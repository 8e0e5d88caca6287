/*
 * Gives the duel tests their common start and their steps through the screens. xUnit makes a new
 * instance for each test, so each has a World of its own, which Dispose ends. The steps build on
 * one another: BeginChallenge or BeginAccepting leads to the dress-up scene, DressAndSubmit hands
 * in the look there, and Arrives waits for scene changes so that a later step doesn't begin too
 * early.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Duelling;

/// <summary>Ana and Bea, who are friends on an empty backend and have entered enough competitions to duel.</summary>
public abstract class TwoFriends : IDisposable
{
    protected const string BrunchName = "Brunch with Girlies";
    protected const string Declined = "Bea declined your challenge";
    protected const string Ended = "Your challenge ended with the friendship";
    protected const string NoLongerFriends = "are no longer friends";
    protected const string SendingWaits = "challenge goes to Bea as soon as you are online";
    protected const int BrunchDress = 13000, Sneakers = 28100;
    /// <summary>
    /// With the fee of 3, one paid challenge leaves 17, two leave 14, and a refund brings back the
    /// full amount.
    /// </summary>
    protected const int StartingCherries = 20;
    protected const int Fee = 3;

    /// <summary>
    /// World is set by its initializer, which runs before this body, so Join can already use it.
    /// </summary>
    protected TwoFriends()
    {
        (Ana, Bea) = (Join("Ana"), Join("Bea"));
        Ana.Befriend(Bea);
    }

    protected World World { get; } = new();

    protected Player Ana { get; }

    protected Player Bea { get; }

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Waits for the heading before tapping the competition, so that the tap meets the list for
    /// challenges and not the screen before it.
    /// </summary>
    protected static void ChooseFriends(Player player)
    {
        player.Tap("#City Duel");
        player.Sees("CHALLENGE TO:");
        player.Tap(BrunchName);
    }

    /// <summary>From the map to the dress-up scene, for a challenge to her one friend.</summary>
    protected static void BeginChallenge(Player player)
    {
        ChooseFriends(player);
        player.Tap("#Challenge");
        player.Tap("Dress up");
    }

    protected static void BeginAccepting(Player player)
    {
        player.Tap("#Menu");
        player.Tap("#Challenges");
        player.Tap("#Accept");
    }

    /// <summary>
    /// Equips through the game's event instead of taps, and unlocks each item first so that it
    /// doesn't matter what she owns. An unknown id would make this throw.
    /// </summary>
    protected static void Dress(Player player)
    {
        Arrives(player, SceneNames.DRESSUP_SCENE_NAME);
        player.Do(() =>
        {
            foreach (var item in new[] { BrunchDress, Sneakers }.Select(id => Catalogue.FindClothing(id)!))
            {
                item.Unlock();
                EventManager.EquipClothingObject(item);
            }
        });
    }

    protected static void DressAndSubmit(Player player)
    {
        Dress(player);
        player.Tap("Enter");
        player.Tap("#Submit");
    }

    protected static bool WearsTheDress(Player player) => player.Get(() => Catalogue.PlayerLook.Loadout.ToIds().Contains(BrunchDress));

    /// <summary>
    /// The scene's name alone isn't enough: the transition must be over as well.
    /// </summary>
    protected static void Arrives(Player player, string scene = SceneNames.COMPETITIONMAP_SCENE_NAME) =>
        player.Until(() => SceneNames.IsCurrentScene(scene) && !Transition.InTransition);

    /// <summary>
    /// Goes past the screens. Single throws unless exactly one received challenge is cached, so a
    /// caller must have sent one and no more.
    /// </summary>
    protected static void Decline(Player player) => player.Await(() => CompetitionPlayerChallenges.DeclineCompetitionChallengeFromPlayer(
        CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().Single()));

    protected void Decline() => Decline(Bea);

    protected Player Join(string name)
    {
        var player = World.Join().Called(name);
        player.Do(() => Progress.HaveEntered(10));
        return player;
    }
}
