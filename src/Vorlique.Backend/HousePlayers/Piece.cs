namespace Vorlique.Backend;

/// <summary>One colourway of the catalogue, as the house players see it. Types and tags are the catalogue's own words.</summary>
internal sealed class Piece(int id, string type, Shade shade, IReadOnlySet<string> tags)
{
    /// <summary>Stands in where a record says nothing, as those of hair and make-up do.</summary>
    public static readonly Taste NoTaste = new([1, 5], [1, 5], []);

    public int Id => id;

    public string Type => type;

    public Shade Shade => shade;

    public IReadOnlySet<string> Tags => tags;

    public Taste Taste { get; init; } = NoTaste;

    public bool HasPrint { get; init; }

    /// <summary>In coins, and nothing for what everyone has. Null unless a player can simply buy it.</summary>
    public int? Price { get; init; }

    /// <summary>The drawing that it shares with its other colourways.</summary>
    public string? Template { get; init; }

    /// <summary>The ids of a hairstyle's other colours.</summary>
    public IReadOnlyList<int> Alternatives { get; init; } = [];

    /// <summary>It has a print, or is a garment with a pattern of its own. A woven bag or a stitched boot clashes with nothing.</summary>
    public bool IsPrinted => HasPrint || (type != Slots.Shoes && !IsAccessory && tags.Contains("StylePatterned"));

    public bool IsAccessory { get; } = Slots.Accessories.Contains(type);

    /// <summary>Accessories, shoes and denim need not be in a theme's colours.</summary>
    public bool SuitsAnyColour => IsAccessory || type == Slots.Shoes || tags.Contains("MaterialDenim");

    public bool CoversTheLegs { get; } = type == Slots.Pants || (type is Slots.Dress or Slots.Skirt && tags.Contains("ModelLong"));

    /// <summary>How much it catches the eye, where a dress is 1.</summary>
    public double Prominence { get; } = type switch
    {
        Slots.Dress or Slots.Swimwear or Slots.Jacket => 1,
        Slots.Top => 0.6,
        Slots.Hat => 0.5,
        Slots.Glasses => 0.3,
        Slots.Socks => 0.2,
        Slots.Purse or Slots.Earrings or Slots.Necklace => 0.12,
        _ => 0.4,
    };
}
