namespace Vorlique.Backend;

/// <summary>The numbers behind the house players' part in the leaderboards and the recent winning looks.</summary>
/// <param name="DailyLikes">One total for each house player on the boards. They are dealt out anew every day.</param>
/// <param name="DailySpread">The share by which a day's total may lie above or below its figure.</param>
/// <param name="FixedPairs">How many ended duels each competition keeps for its winning looks.</param>
/// <param name="NarrowestWin">The least share of the likes that such a duel is won with.</param>
/// <param name="WidestWin">The greatest; a person who wins by more is shown before all of them.</param>
internal sealed record HouseRankings(
    int[] DailyLikes, double DailySpread, int LikesPerWin, int FixedPairs, double NarrowestWin, double WidestWin);
