using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

/// <summary>Dresses the house players: a lead garment that suits the theme, then piece by piece what goes with it.</summary>
internal sealed partial class Stylist(HouseContent content, Random random)
{
    private const int MaxAttempts = 20;

    /// <summary>How far chance may lift a piece above one that appeals more.</summary>
    private const double Whim = 0.35;

    /// <summary>What a piece loses for each recent look that had it, so that rivals do not turn up in the same dress.</summary>
    private const double Staleness = 0.1;

    /// <summary>For how many such looks it counts if the look before had the same design, in whatever colour.</summary>
    private const int RivalsDesign = 6;

    private const int RememberedLooks = 6;

    /// <summary>An extra that appeals less than this is left off.</summary>
    private const double WorthWearing = 0.25;

    private readonly Dictionary<int, Queue<List<int>>> recentLooks = [];

    /// <summary>A look as the database holds it: the id of a background, and then those of the items.</summary>
    public List<int> Compose(HousePlayer player, Contest contest)
    {
        var clothes = TryOutfit(contest);
        for (var attempt = 1; attempt < MaxAttempts && !contest.IsMetBy(clothes); attempt++)
        {
            clothes = TryOutfit(contest);
        }

        var face = MakeUp.Select(type => content.Rails[type].MaxBy(piece => FaceAppeal(piece, clothes, contest) + random.NextDouble()));
        var place = contest.Backgrounds.OrderBy(id => TimesSeen(id, contest) + random.NextDouble()).Take(1);
        List<int> look = [.. place, .. Features(player), .. face.OfType<Piece>().Concat(clothes).Select(piece => piece.Id)];
        Remember(look, contest);
        return look;
    }

    private void Remember(List<int> look, Contest contest)
    {
        var recent = recentLooks[contest.ServerId] = recentLooks.GetValueOrDefault(contest.ServerId) ?? [];
        recent.Enqueue(look);
        if (recent.Count > RememberedLooks)
        {
            recent.Dequeue();
        }
    }

    private int TimesSeen(int id, Contest contest) =>
        recentLooks.GetValueOrDefault(contest.ServerId)?.Count(look => look.Contains(id)) ?? 0;

    /// <summary>Neighbouring numbers differ in both skin and hairstyle, and each round of hairstyles meets other skins.</summary>
    private int[] Features(HousePlayer player)
    {
        List<Piece> bodies = [.. content.Rails[Body]];
        List<Piece> styles = [.. content.Rails[Hair]];
        var (round, place) = Math.DivRem(player.Number, styles.Count);
        var (body, style) = ((place + round) % bodies.Count, styles[place]);

        // The catalogue lists skins from fair to deep, and a hairstyle's other colours from dark to light and then to bright.
        int[] colours = [.. style.Alternatives.Take(body < bodies.Count / 2 ? 5 : 2), style.Id];
        return [bodies[body].Id, colours[(place + round * 2) % colours.Length]];
    }

    private List<Piece> TryOutfit(Contest contest)
    {
        var required = contest.Requirements.Where(wanted => wanted.Types is not []).ToLookup(wanted => Any(wanted.Types));
        List<string> essential = [.. Silhouette(contest, required).Append(Shoes).Union(required.Select(type => type.Key))];
        var demands = essential.ToDictionary(type => type, type => required[type].ToList());
        foreach (var wanted in contest.Requirements.Where(wanted => wanted.Types is []))
        {
            demands[Any(essential)].Add(wanted);
        }

        // Whatever has the least choice is chosen first, and the rest is matched to it.
        List<Piece> look = [];
        foreach (var type in essential.OrderBy(type => Extras.Contains(type) || type == Shoes).ThenBy(type => Choice(type).Count()))
        {
            look.AddRange(Best(Choice(type), look, contest));
        }

        foreach (var type in Extras.Except(essential).Where(type => random.NextDouble() < ChanceOf(type, look, contest)))
        {
            look.AddRange(Best(content.Rails[type], look, contest, WorthWearing));
        }

        return look;

        IEnumerable<Piece> Choice(string type) =>
            content.Rails[type].Where(piece => demands[type].TrueForAll(wanted => wanted.IsMetBy(piece)));
    }

    /// <summary>The garments that cover her, taking in those that are asked for.</summary>
    private string[] Silhouette(Contest contest, ILookup<string, Requirement> required)
    {
        if (OnePieces.FirstOrDefault(required.Contains) is { } onePiece)
        {
            return [onePiece];
        }

        if (Bottoms.FirstOrDefault(required.Contains) is { } bottom)
        {
            return [Top, bottom];
        }

        string[] leads = required.Contains(Top) ? Bottoms : [Dress, .. Bottoms];
        var lead = Best(leads.SelectMany(type => content.Rails[type]), [], contest).Select(piece => piece.Type).FirstOrDefault(Dress);
        return lead == Dress ? [Dress] : [Top, lead];
    }

    private IEnumerable<Piece> Best(IEnumerable<Piece> choice, List<Piece> look, Contest contest, double leastAppeal = double.MinValue)
    {
        // The two looks of a duel are composed one after the other.
        var rival = content.ClothesOf(recentLooks.GetValueOrDefault(contest.ServerId)?.LastOrDefault() ?? []);
        List<(Piece Piece, double Appeal)> options = [.. choice.Select(piece => (piece, Appeal(piece, look, contest)))];
        options.RemoveAll(option => option.Appeal <= leastAppeal);
        return options is [] ? [] : [options.MaxBy(Liking).Piece];

        double Liking((Piece Piece, double Appeal) option)
        {
            // Small pieces repeat more freely, as matching matters more for them than novelty.
            var (piece, appeal) = option;
            var staleness = look is [] || piece.Type is Top or Jacket ? Staleness : Staleness / 3;
            var repeats = TimesSeen(piece.Id, contest) + (rival.Exists(worn => worn.Template == piece.Template) ? RivalsDesign : 0);
            return appeal - staleness * repeats + Whim * random.NextDouble();
        }
    }

    private string Any(IReadOnlyList<string> types) => types[random.Next(types.Count)];
}
