/*
 * Lays out a requirement's line, with a round checkmark slot on the left and the name above a
 * short phrase on the right, and makes the whole row tappable. Describe puts that phrase together
 * from the requirement's filters and clothing types.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

public sealed partial class RequirementItemUI
{
    private readonly Box background = new(Theme.White, Theme.Gap) { BorderWidth = 4 };
    private readonly Node checkmark = Kit.Emblem(Icons.Check, 48, Theme.White, Theme.Mint).Named("Met");

    /// <summary>The card that <see cref="Populate"/> fills.</summary>
    public static Node BuildList() => Kit.Card().Named("RequirementList").Padded(8).Spaced(0);

    private Node Build(string name)
    {
        // Starts at nothing, so the mark is unseen until SetCheckmarkVisibility scales it up.
        checkmark.Scale = Vector2.Zero;
        return Kit.Row(12,
                Kit.Layers(checkmark).Square(48).Filled(Theme.White, Box.Round).Bordered(Theme.Disabled),
                Kit.Column(0, Kit.Caption(name).OneLine().AlignedLeft(), Kit.Text(Describe(), Theme.SmallStrong).AlignedLeft()).Flexible())
            .Named(name)
            .Padded(new Insets(10, 9, 8, 9))
            .With(background)
            .With(this)
            .Tappable(RequirementItemClicked);
    }

    /// <summary>The requirement as a player would say it: "Red Top or Dress".</summary>
    private string Describe()
    {
        // The first matching arm wins, so a filter in RequirementFilterList reads "Featured"
        // whatever its own name is.
        var tags = RequirementsHelper.FindFilters(requirement).Select(filter => filter switch
        {
            _ when ClothingObjectFilterHelper.RequirementFilterList.Contains(filter) => "Featured",
            Filter.ColorNude => "Nude-toned",
            _ => ClothingObjectFilterHelper.GetFilterName(filter).SplitCamelCase(),
        });
        // A requirement that names no clothing type still needs a noun, so nude colour alone reads
        // "Nude-toned item".
        var types = requirement.RequirementsList.OfType<RequirementClothingTypes>()
            .SelectMany(entry => entry.ClothingTypes)
            .Select(type => type.ToString().SplitCamelCase())
            .DefaultIfEmpty("item");
        return string.Join(' ', [.. tags, string.Join(" or ", types)]);
    }
}
