using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;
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

    /// <summary>Enters <see cref="Brunch"/> against a generated opponent, without paying and without any screen.</summary>
    public static void EnterDirectly(this Player player) => player.Await(() =>
    {
        var me = CompetitionEnterManager.GetUserDataFromLoadout(Catalogue.PlayerLook);
        return Brunch.FinalizeEnteringWithRandomOpponent(new(me.UID, [GeneratedOpponents.GetFakeGeneratedUserData()], 0, 0), me);
    });
}
