using Vorlique.Backend;
using static Vorlique.Backend.Slots;

namespace Vorlique.Tools;

/// <summary>Her taste in clothes. It is never quite the jury's, and now and then she misreads a competition altogether.</summary>
internal sealed class Eye(Random dice, bool thrifty)
{
    /// <summary>How far her own liking strays from a piece's suitability, which runs from -1.4 to 0.75.</summary>
    private const double Whim = 0.5, WhimWhenMisjudging = 2.5;

    private const double ChanceOfMisjudging = 0.3;

    /// <summary>How much better a thing must look to be bought, and how much better the finest look to her.</summary>
    private const double Thrift = 0.15, Glamour = 0.25;

    /// <summary>How much better it must look to one who would sooner wear what she has, and the most coins that she gives for it.</summary>
    private const double GreatThrift = 0.6;

    private const int DearestForThrifty = 1500;

    private const double WorthWearing = 0.45;

    /// <summary>What she keeps back for the next dress code.</summary>
    private const int Reserve = 1000;

    private static readonly string[][] Essentials = [[.. OnePieces, Top], [.. OnePieces, .. Bottoms], [Shoes]];

    private readonly HouseContent content = new(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>What she liked best for some look and had to leave for want of coins or bucks.</summary>
    private readonly HashSet<Tile> wishes = [];

    /// <summary>
    /// How many of the things that she had to leave for want of coins, and of bucks, are still out of reach, were she to spend all on the
    /// cheaper ones.
    /// </summary>
    public (int ForCoins, int ForBucks) WishesBeyond(int coins, int bucks, Func<int, bool> owns)
    {
        var open = wishes.Where(wish => !owns(wish.Id)).ToList();
        return (Beyond(coins, wish => wish.Coins), Beyond(bucks, wish => wish.Bucks));

        int Beyond(int purse, Func<Tile, int> price) => open.Select(price).Order().Count(each => each > 0 && (purse -= each) < 0);
    }

    /// <summary>Starts from the cheapest way to meet the dress code, and takes what she likes better as far as her money goes.</summary>
    public int[] Choose(Rack rack)
    {
        var contest = content.Contests[FormattableString.Invariant($"{rack.Competition}")];
        var whim = dice.NextDouble() < ChanceOfMisjudging ? WhimWhenMisjudging : Whim;
        var tiles = rack.Tiles.ToDictionary(tile => content.ClothesOf([tile.Id])[0]);
        var fancy = tiles.ToDictionary(tile => tile.Key, tile => whim * dice.NextDouble() - whim / 2 + Allure(tile.Value));
        var look = content.ClothesOf(rack.Cheapest);
        look.Select(piece => piece.Type).ToList().ForEach(type => Pick([type], double.MinValue));
        foreach (var part in Essentials.Where(part => !look.Exists(piece => part.Contains(piece.Type))))
        {
            var wearsSeparates = look.Exists(piece => piece.Type == Top || Bottoms.Contains(piece.Type));
            Pick(wearsSeparates ? [.. part.Except(OnePieces)] : part, double.MinValue);
        }

        foreach (var type in Accessories.Except([Socks, .. look.Select(piece => piece.Type)]).OrderBy(_ => dice.Next()).Take(3).ToList())
        {
            Pick([type], WorthWearing);
        }

        return [.. look.Select(piece => piece.Id)];

        void Pick(string[] types, double leastLiking)
        {
            var rest = look.FindAll(piece => !types.Contains(piece.Type));
            double Liking(Piece piece) => Backend.Stylist.Appeal(piece, rest, contest) + fancy[piece];
            var liked = tiles.Keys.Where(piece => types.Contains(piece.Type) && contest.IsMetBy([.. rest, piece]))
                .Where(piece => Liking(piece) > leastLiking)
                .OrderByDescending(Liking)
                .ToList();
            wishes.UnionWith(liked.Take(1).Select(piece => tiles[piece]).Where(tile => tile.Coins > rack.Coins || tile.Bucks > rack.Bucks));
            if (liked.Find(piece => CanPay([.. rest, piece]) || tiles[piece] is { Coins: 0, Bucks: 0 }) is { } choice)
            {
                look = [.. rest, choice];
            }
        }

        bool CanPay(List<Piece> pieces) =>
            pieces.Sum(piece => tiles[piece].Coins) <= rack.Coins - Reserve
            && pieces.Sum(piece => tiles[piece].Bucks) <= rack.Bucks
            && !(thrifty && pieces.Exists(piece => tiles[piece].Coins > DearestForThrifty));
    }

    /// <summary>The clothes of the look that the jury likes best.</summary>
    public int[] PickWinner(int competition, IEnumerable<int[]> looks)
    {
        var contest = content.Contests[FormattableString.Invariant($"{competition}")];
        return [.. looks.Select(content.ClothesOf).MaxBy(look => Jury.Merit(look, contest))!.Select(piece => piece.Id)];
    }

    private double Allure(Tile tile) =>
        Glamour * tile.Level / 10 - (tile is { Coins: 0, Bucks: 0 } ? 0 : thrifty ? GreatThrift : Thrift);
}
