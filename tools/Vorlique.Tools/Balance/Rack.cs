using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>What she can choose from for a competition, the cheapest way to meet its dress code, and her money.</summary>
internal sealed record Rack(int Competition, Tile[] Tiles, int[] Cheapest, int Coins, int Bucks)
{
    /// <summary>Inside the game only.</summary>
    public static Rack For(string competitionName)
    {
        var competition = CompetitionObjectList.All.Named(competitionName);
        var tiles = Outfitter.Stock(ContentLockType.Coins, ContentLockType.Bucks)
            .Select(item => new Tile(item.Id, item.Level, Cost(item, ContentLockType.Coins), Cost(item, ContentLockType.Bucks)));
        var cheapest = Outfitter.Cheapest(competition, Outfitter.OwnedOrForCoins())!.Select(item => item.Id);
        return new Rack(competition.ServerID, [.. tiles], [.. cheapest], CoinsSystem.Wallet.Balance, BucksSystem.Wallet.Balance);

        static int Cost(ClothingObject item, ContentLockType currency) => item.Price.ContentLock == currency ? Outfitter.Cost(item) : 0;
    }
}

/// <summary>An item and what it would cost her.</summary>
internal sealed record Tile(int Id, int Level, int Coins, int Bucks);
