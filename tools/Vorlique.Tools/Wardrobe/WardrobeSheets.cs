/*
 * Renders the catalogue to PNG sheets: each kind of clothing on the model, with its icons, and,
 * when no pattern is given, also faces, backgrounds, packs, animations and random looks. The
 * public Write picks and groups the items; the private one cuts shots into pages, saves and counts
 * them. Random choices share one seeded stylist, so reordering the steps changes the pictures a
 * seed gives.
 */
using System.Text.RegularExpressions;
using SkiaSharp;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Tools;

/// <summary>The sheets of ./dev wardrobe. It runs inside a player's game.</summary>
internal sealed class WardrobeSheets(string folder, int seed)
{
    private const int RandomLooks = 48;

    private readonly SkeletonData data = AssetBundleWrapper.ClothesBundle;
    private readonly Stylist stylist = new(seed);
    private int written;

    public static List<ClothingObject> Matching(string? pattern)
    {
        // A null pattern becomes the empty one, which matches everything.
        var filter = new Regex(pattern ?? "", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
        bool Matches(ClothingObject item) => filter.IsMatch(item.SpineSkinTemplateName) || filter.IsMatch($"{item.ExternalType}");
        return [.. Catalogue.Clothes.Where(item => !item.IsEmpty && Matches(item))];
    }

    /// <summary>Writes the whole set, or every colourway of the matching designs, and returns the number of sheets.</summary>
    public int Write(string? only)
    {
        var offered = Matching(only).Where(item => Catalogue.Tabs[0].HasClothingType(item.ExternalType));
        foreach (var kind in offered.GroupBy(item => KindOf(item.ExternalType)))
        {
            // The whole set shows one colourway per design, but an EthnicityClothingObject also
            // puts itself in the key, so bodies that share a template all stay. For other items
            // that half of the key is null.
            var worn = only is null ? kind.DistinctBy(item => (item.SpineSkinTemplateName, item as EthnicityClothingObject)) : kind;
            // The index rotates the bodies: with 5 of them, item 7 is shown on body 2, counting
            // from 0, unless the item brings its own body.
            var shots = worn.Select((item, index) => Shot.Of(item.Name, data, Stylist.Present(item, index)));
            Write($"designs-{kind.Key}", shots, Shot.Views[ViewOf(kind.First().ExternalType)], perSheet: kind.Key == "tattoo" ? 4 : 16);
            WritePictures($"icons-{kind.Key}", kind.Where(item => !item.IsAlternative).Select(item => (item.Name, item.Visual!)), 70);
        }

        if (only is null)
        {
            WriteFaces();
            WritePictures("backgrounds", Catalogue.Backgrounds.Select(background => (background.Name, background.Sprite)), 18);
            WritePictures("packs", Catalogue.Packs.Select(pack => (pack.Name, pack.Sprite!)), 12);
            WriteAnimations();
            // Evaluated only inside Write below; 48 looks at 12 a sheet give looks-1.png to
            // looks-4.png.
            var looks = Enumerable.Range(1, RandomLooks).Select(number => Shot.Of($"look {number}", data, stylist.RandomLook()));
            Write("looks", looks, Shot.Views["full"], perSheet: 12);
        }

        return written;
    }

    /// <summary>
    /// Tattoo types merge into one kind and share a run of sheets. ViewOf gives them the full view
    /// by default, so Write can take the view from a group's first item.
    /// </summary>
    private static string KindOf(ClothingType type) =>
        $"{type}".StartsWith("Tattoo", StringComparison.Ordinal) ? "tattoo" : $"{type}".ToLowerInvariant();

    private static string ViewOf(ClothingType type) => type switch
    {
        EyeShadow or EyeLiner or Lipstick or Earrings or Glasses => "face",
        Haircut or Hat or Necklace => "hair",
        Top => "upper",
        Swimwear or Shorts or Purse => "middle",
        Pants or Skirt or Socks => "lower",
        Shoes => "feet",
        _ => "full",
    };

    private void WriteFaces()
    {
        var faces = from mouth in Stylist.DesignsOf(Lipstick)
                    from body in Stylist.ItemsOf(EthnicityBody)
                    let skin = Stylist.SkinOf([body, mouth, .. stylist.AnyOf(Haircut, EyeShadow, EyeLiner, EyeEffect, LipGloss)])
                    select Shot.Of($"{body.Name}, {mouth.Name}", data, skin);
        Write("faces", faces, Shot.Views["face"], perSheet: 18);
    }

    private void WriteAnimations()
    {
        foreach (var animation in data.Animations)
        {
            Write($"animation-{animation.Name}", Shot.Strip(data, stylist.RandomLook(), animation), Shot.Views["wide"], perSheet: 8);
        }
    }

    private void WritePictures(string name, IEnumerable<(string Label, Picture Picture)> pictures, int perSheet)
    {
        if (pictures.ToList() is [var first, ..] all)
        {
            // The first picture sets the cell size, and the later ones are drawn into that same
            // area. An empty list never gets here and writes nothing.
            var area = SKRect.Create(first.Picture.Size.X, first.Picture.Size.Y);
            Write(name, all.Select(each => new Shot(each.Label, canvas => each.Picture.DrawOn(canvas, area))), area, perSheet);
        }
    }

    private void Write(string name, IEnumerable<Shot> shots, SKRect view, int perSheet)
    {
        // 20 shots at 16 a sheet give name-1.png with 16 and name-2.png with 4; a single page
        // drops the number, and no shots give no file.
        var pages = shots.Chunk(perSheet).ToList();
        foreach (var (index, page) in pages.Index())
        {
            ShotSheet.Write(Path.Combine(folder, pages.Count == 1 ? $"{name}.png" : $"{name}-{index + 1}.png"), page, view);
            written++;
        }
    }
}
