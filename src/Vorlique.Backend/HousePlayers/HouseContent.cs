/*
 * Loads the game's JSON content from one folder and turns it into what the house players are
 * dressed and judged with: pieces, contests, roster, clubs and ranking numbers. The constructor
 * does all the reading, so an edited file shows only in a new instance. Files are deserialised
 * into the private records at the end, and ToPiece and ToContest put defaults where optional
 * fields are missing. Clothes come out twice: pieces by id, for recognising what anybody wears,
 * and the narrower Wardrobe and Rails, for dressing house players.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vorlique.Backend;

/// <summary>As much of the game's content as it takes to dress for a competition and to judge one. The game checks these files.</summary>
internal sealed class HouseContent
{
    /// <summary>
    /// The web defaults match property names regardless of case, and the converter lets an enum
    /// such as a club's difficulty be written by name.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Converters = { new JsonStringEnumConverter() },
    };

    private readonly string folder;
    private readonly Dictionary<int, Piece> pieces = [];

    public HouseContent(string folder)
    {
        this.folder = folder;
        var house = Read<HouseFile>("backend/house-players.json");
        var shades = Read<Dictionary<string, ColourRecord>>("catalogue/colours.json")
            .ToDictionary(colour => colour.Key, colour => Shade.Of(colour.Key, colour.Value.Tag, colour.Value.Tint));
        List<Piece> wearable = [];
        foreach (var design in ReadAll<Design[]>("catalogue/clothes").SelectMany(file => file).Where(design => !design.Empty))
        {
            foreach (var colourway in design.Colourways)
            {
                // A colour that is missing or not in the table falls back to the tag of the
                // design. The piece is kept even if the house players may not wear it, because
                // ClothesOf has to recognise it in a person's look.
                pieces[colourway.Id] = ToPiece(design, colourway, shades.GetValueOrDefault(colourway.Colour ?? "", ShadeOf(design)));

                // New arrivals and items of other versions may be hidden from the players, and a season's hat has to be earned.
                if (colourway is { Batch: null, Versions: null, Lock: not "ClubReward" })
                {
                    wearable.Add(pieces[colourway.Id]);
                }
            }
        }

        Rankings = Read<HouseRankings>("backend/house-rankings.json");
        Society = Read<HouseSociety>("backend/house-clubs.json");
        Rails = wearable.ToLookup(piece => piece.Type);
        Wardrobe = wearable.FindAll(IsClothing);
        // The position in the file becomes the player's number and so her user id. Inserting or
        // reordering names would give existing ids to other players, whereas appending leaves them
        // alone.
        Players = [.. house.Names.Select((name, number) => new HousePlayer(number, name))];
        // The keys have to equal the node keys that HouseDuels looks up, hence the invariant
        // format. Two competitions with the same ServerID make ToDictionary throw.
        Contests = ReadAll<CityFile>("competitions/cities")
            .SelectMany(city => city.Competitions.Select(ToContest))
            .ToDictionary(contest => FormattableString.Invariant($"{contest.ServerId}"));
    }

    /// <summary>What the house players may wear, by type.</summary>
    public ILookup<string, Piece> Rails { get; }

    public IReadOnlyList<HousePlayer> Players { get; }

    public HouseRankings Rankings { get; }

    /// <summary>
    /// The order and sizes of the clubs decide who belongs where, since MembersOf skips the sizes
    /// of all earlier ones. After clubs of 3 and 5, the third starts at player number 8, and
    /// resizing the first would shift both others.
    /// </summary>
    public HouseSociety Society { get; }

    /// <summary>By the key of their node in the database.</summary>
    public IReadOnlyDictionary<string, Contest> Contests { get; }

    /// <summary>All clothes that the house players may wear.</summary>
    public IReadOnlyList<Piece> Wardrobe { get; }

    /// <summary>The clothes and accessories among a look's ids, as far as the game lets anyone wear them together.</summary>
    public List<Piece> ClothesOf(IEnumerable<int> ids)
    {
        List<Piece> worn = [];
        // An id without a piece gives null, which OfType drops, so unknown ids in a look are
        // ignored instead of failing.
        foreach (var piece in ids.Select(pieces.GetValueOrDefault).OfType<Piece>().Where(IsClothing))
        {
            // The earlier id wins. If the second and third pieces exclude each other, the third is
            // left out, and it then cannot keep out a fourth.
            if (!worn.Exists(other => Slots.Exclude(piece.Type, other.Type)))
            {
                worn.Add(piece);
            }
        }

        return worn;
    }

    /// <summary>The clubs take their members from the head of the roster, each its moderator first.</summary>
    public List<HousePlayer> MembersOf(HouseClub club) =>
        [.. Players.Skip(Society.Clubs.TakeWhile(other => other != club).Sum(other => other.Size)).Take(club.Size)];

    /// <summary>A season's hat has no colourways but the tag of its colour, and goes with anything.</summary>
    private static Shade ShadeOf(Design design) =>
        Shade.None with { Tag = Array.Find(design.Tags ?? [], tag => tag.StartsWith("Color", StringComparison.Ordinal)) ?? "" };

    private static bool IsClothing(Piece piece) => Slots.Clothing.Contains(piece.Type);

    private static Piece ToPiece(Design design, Colourway colourway, Shade shade)
    {
        string[] tags = [shade.Tag, .. colourway.Tags ?? [], .. design.Tags ?? []];
        // A print turns a plain piece into a patterned one, whatever the files say, so that it
        // never carries both style tags.
        IEnumerable<string> ofPrint = colourway.Print is null ? tags : tags.Except(["StylePlain"]).Append("StylePatterned");
        // A missing level compares as false, so only a level of 7 or more adds the tag.
        var ofLevel = colourway.Level >= 7 ? ofPrint.Append("ExclusiveLuxury") : ofPrint;
        var seen = tags.Contains("MaterialDenim") ? shade with { Strength = 0 } : shade; // Denim goes with anything.
        // A colourway's own taste goes before its design's. The price is 0 for "Free" and the
        // listed one for "Coins"; any other lock, or none, leaves it null, which is not the same
        // as free.
        return new Piece(colourway.Id, design.Type, seen, ofLevel.ToHashSet())
        {
            Taste = colourway.Taste ?? design.Taste ?? Piece.NoTaste,
            HasPrint = colourway.Print is not null,
            Price = colourway.Lock switch { "Free" => 0, "Coins" => colourway.Price, _ => null },
            Template = design.Template,
            Alternatives = [.. (colourway.Alternatives ?? []).Select(other => other.Id)],
        };
    }

    private static Contest ToContest(CompetitionRecord competition)
    {
        // Hand-picked ids belong to the competition as a whole, so each of its requirements gets
        // the same dictionary.
        var requirements = (competition.Requirements ?? [])
            .Select(requirement => new Requirement(requirement.Types ?? [], requirement.Filters ?? [], competition.HandPicked ?? []));
        var (theme, taste) = (competition.Theme ?? [], competition.Taste ?? Piece.NoTaste);
        return new Contest(competition.ServerID, [.. requirements], theme, taste, competition.Backgrounds ?? [])
        {
            Favourites = competition.Favourites ?? [],
            Strictness = competition.Strictness ?? 1,
        };
    }

    /// <summary>
    /// Sorting makes the order independent of the file system. HouseBoards shuffles the contests
    /// with the date as seed, and gets the same rows again only if they start in the same order.
    /// </summary>
    private IEnumerable<T> ReadAll<T>(string directory) => Directory
        .EnumerateFiles(Path.Combine(folder, directory), "*.json", SearchOption.AllDirectories)
        .Order(StringComparer.Ordinal)
        .Select(file => Read<T>(Path.GetRelativePath(folder, file)));

    /// <summary>
    /// Deserialize gives null for a file that holds just the literal null. Malformed JSON throws by
    /// itself.
    /// </summary>
    private T Read<T>(string file) =>
        JsonSerializer.Deserialize<T>(File.ReadAllBytes(Path.Combine(folder, file)), Json) ?? throw new JsonException($"{file} is empty.");

    private sealed record HouseFile(string[] Names);

    private sealed record ColourRecord(string Tag, string Tint);

    private sealed record Design(string? Template, string Type, string[]? Tags, Taste? Taste, bool Empty, Colourway[] Colourways);

    private sealed record Colourway(
        int Id,
        string? Colour,
        string? Print,
        string[]? Tags,
        Taste? Taste,
        int? Level,
        string? Lock,
        int? Price,
        int? Batch,
        object? Versions,
        Colourway[]? Alternatives);

    private sealed record CityFile(CompetitionRecord[] Competitions);

    private sealed record CompetitionRecord(
        int ServerID,
        RequirementRecord[]? Requirements,
        Dictionary<string, int[]>? HandPicked,
        string[]? Theme,
        Taste? Taste,
        string[]? Favourites,
        double? Strictness,
        int[]? Backgrounds);

    private sealed record RequirementRecord(string[]? Types, string[]? Filters);
}
