namespace Vorlique.Backend;

/// <summary>The catalogue's clothing types, by the part that they play in a look.</summary>
internal static class Slots
{
    public const string Dress = "Dress";
    public const string Swimwear = "Swimwear";
    public const string Top = "Top";
    public const string Pants = "Pants";
    public const string Shorts = "Shorts";
    public const string Skirt = "Skirt";
    public const string Jacket = "Jacket";
    public const string Shoes = "Shoes";
    public const string Socks = "Socks";
    public const string Purse = "Purse";
    public const string Earrings = "Earrings";
    public const string Necklace = "Necklace";
    public const string Glasses = "Glasses";
    public const string Hat = "Hat";
    public const string Body = "EthnicityBody";
    public const string Hair = "Haircut";

    public static readonly string[] OnePieces = [Dress, Swimwear];
    public static readonly string[] Bottoms = [Pants, Skirt, Shorts];
    public static readonly string[] Accessories = [Purse, Hat, Earrings, Necklace, Glasses, Socks];
    public static readonly string[] Extras = [Jacket, .. Accessories];

    /// <summary>All that is judged, from what sets the tone of a look to what follows it.</summary>
    public static readonly string[] Clothing = [.. OnePieces, Top, .. Bottoms, Shoes, .. Extras];

    public static readonly string[] MakeUp = ["Lipstick", "EyeShadow", "EyeLiner", "EyeLash", "EyeEffect", "LipGloss"];

    private static readonly string[] Lower = [.. OnePieces, .. Bottoms];
    private static readonly string[] Upper = [.. OnePieces, Top];

    /// <summary>Whether putting one on takes the other off.</summary>
    public static bool Exclude(string type, string other) =>
        type == other || (Lower.Contains(type) && Lower.Contains(other)) || (Upper.Contains(type) && Upper.Contains(other));
}
