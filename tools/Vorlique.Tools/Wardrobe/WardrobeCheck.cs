/*
 * Tests each given item beside every set from Company and reports the first set with which it
 * draws nothing. Draws composes the two and looks for a visible, non-blank picture of the item's
 * own template. Faults is lazy, so enumerate it where the catalogue can be read.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Finds items that the dressing code would leave invisible. It runs inside a player's game.</summary>
internal static class WardrobeCheck
{
    public static IEnumerable<string> Faults(IEnumerable<ClothingObject> items)
    {
        var company = Company().ToList();
        return from item in items
               let others = company.FirstOrDefault(others => !Draws(item, others))
               where others is not null
               select $"{item.Id} {item.Name}: draws nothing with {string.Join(", ", others.Select(other => other.Name))}.";
    }

    /// <summary>Every body, together with each set of clothes that makes some item switch to a variant.</summary>
    private static IEnumerable<ClothingObject[]> Company()
    {
        ClothingObject[] jacket = [.. Stylist.DesignsOf(ClothingType.Jacket).Where(item => !item.Sleveless).Take(1)];
        ClothingObject[] skirt = [.. Stylist.DesignsOf(ClothingType.Skirt).Take(1)];
        var carried = Stylist.DesignsOf(ClothingType.Purse).Concat(Stylist.DesignsOf(ClothingType.Hat)).Select(item => new[] { item });
        // With 3 purse and 2 hat designs this makes 4 + 5 = 9 sets for each body; a missing jacket
        // or skirt only repeats sets.
        ClothingObject[][] sets = [[], jacket, skirt, [.. jacket, .. skirt], .. carried];
        return Catalogue.ClothesOf(ClothingType.EthnicityBody).SelectMany(body => sets.Select(set => set.Prepend(body).ToArray()));
    }

    /// <summary>
    /// Others of the item's own type step aside, so a hat is not tested with a second hat.
    /// </summary>
    private static bool Draws(ClothingObject item, ClothingObject[] others) => CombinedSkin
        .Compose([item, .. others.Where(other => other.ExternalType != item.ExternalType)])
        .VisibleEntries()
        .Select(entry => entry.Attachment)
        .Any(attachment => attachment.Picture.Name.Split('@', '#')[0] == item.SpineSkinTemplateName && !attachment.IsBlank());
}
