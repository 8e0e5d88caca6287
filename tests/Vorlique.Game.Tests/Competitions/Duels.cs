using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Competition;

/// <summary>Duels and their nodes, for setting tests up.</summary>
internal static class Duels
{
    /// <summary>A competition that is open from the start once the tutorial is over. Inside the game only.</summary>
    public static CompetitionObject Brunch => CompetitionObjectList.Initial;

    public static string Node(string path, int competition = 101) =>
        FormattableString.Invariant($"Default/live/Comps/{competition}/{path}");

    /// <summary>A well-formed user id.</summary>
    public static string Uid(char letter) => new(letter, 24);

    public static object Competitor(string uid, int likes = 0) => new { name = "Rival", ids = new[] { 1100 }, UID = uid, lc = likes };

    public static object Duel(string first, string second, int shows = 0, long time = 1) =>
        new { usrs = new[] { Competitor(first), Competitor(second) }, sc = shows, ts = time };

    /// <summary>Stores a duel of two looks, and gives the stars that the house players' votes earn the second.</summary>
    public static int StarsAgainst(this Player player, int[] rival, int[] look, int competition)
    {
        var entry = Node($"A/{Uid('z')}", competition);
        player.StoreValue(entry, new { usrs = new[] { rival, look }.Select(ids => new { ids, lc = 0 }), sc = 0, ts = 1 });
        var likes = DataJson.Parse(player.Stored(entry))["usrs"].Children.Values.Select(user => (int)user["lc"].Integer!).ToList();
        return (int)CompetitionStars.CalculatePlayerStarScoreCeiled(likes[1], likes.Sum());
    }

    /// <summary>Enters <see cref="Brunch"/> against a generated opponent, without paying and without any screen.</summary>
    public static void EnterDirectly(this Player player) => player.Await(() =>
    {
        var me = CompetitionEnterManager.GetUserDataFromLoadout(Catalogue.PlayerLook);
        return Brunch.FinalizeEnteringWithRandomOpponent(new(me.UID, [GeneratedOpponents.GetFakeGeneratedUserData()], 0, 0), me);
    });
}
