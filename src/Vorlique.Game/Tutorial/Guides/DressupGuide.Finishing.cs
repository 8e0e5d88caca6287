using Vorlique.Game.Competition;
using Vorlique.Game.Dressup;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Tutorial;

// What voters want beyond the dress code: a whole outfit, and an accessory that suits it.
public sealed partial class DressupGuide
{
    private const float Patience = 6;

    private static readonly (ClothingType Slot, string Text)[] Essentials =
    [
        (Top, "Voters like a whole outfit.\nAdd a <b>top</b>."),
        (Pants, "Voters like a whole outfit.\nAdd <b>bottoms</b>."),
        (Shoes, "Voters notice bare feet!\nAdd <b>shoes</b> that suit the day."),
    ];

    private float lookingOnFor;

    /// <summary>The next piece that the look lacks, and how to say so.</summary>
    private (ClothingObject Item, string Text)? Lacking(Loadout look)
    {
        var worn = look.Clothes.FindAll(item => !item.IsEmpty && Catalogue.RemovableTypes.Contains(item.ExternalType));
        foreach (var (slot, text) in Essentials.Where(essential => !worn.Exists(item => item.IsOfInternalType(essential.Slot))))
        {
            var choices = Suggestions.Concat(Catalogue.ClothesOf(slot).Where(item => !item.IsEmpty && item.IsOwned()));
            if (choices.FirstOrDefault(item => item.IsOfInternalType(slot) && GoesOver(item)) is { } piece)
            {
                return (piece, text);
            }
        }

        return !worn.Exists(IsAccessory) && Suggestions.FirstOrDefault(IsAccessory) is { } accessory
            ? (accessory, "The right <b>accessory</b> wins votes.\nA wrong one loses them!")
            : null;

        bool GoesOver(ClothingObject item) => !worn.Exists(other => item.IsOfInternalType(other.ExternalType));
    }

    private static bool IsAccessory(ClothingObject item) => JuryRemark.Accessories.Contains(item.ExternalType);

    private IEnumerable<Cue> Towards(ClothingObject piece, string text, Node scene)
    {
        var group = Catalogue.Tabs.Skip(1).First(tab => tab.HasClothingType(piece.ExternalType));
        if (PanelScroller.Current is { ExternalType: not PickerPanelType.MainClothes })
        {
            // Among the packs or places, or in one pack. The first switch leads back to all clothes.
            yield return new Cue(text, scene.Find<BottomPanelScroller>()?.Switches.Children[0]);
            yield break;
        }

        if (ClothingObjectFilterHelper.GroupedType == group)
        {
            yield return AtTile(piece, "How about this one?", scene);
        }
        else if (scene.FindAll<GroupedClothingContentTypeButton>().FirstOrDefault(tab => tab.Group == group)?.Node is { } tab)
        {
            Once(group, () => tab.FindAbove<ScrollView>()?.Reveal(tab, HandLength));
            yield return new Cue(text, tab);
        }

        WaitWhileSheBrowses();
        yield return new Cue(text, scene.Find<ClothesPicker>()?.Node) { IsRemark = true };
    }

    private Cue AtTile(ClothingObject piece, string text, Node scene)
    {
        Once(piece, () => scene.Find<ClothesPicker>()?.Reveal(piece));
        var tile = scene.FindAll<ClothingContentButton>().FirstOrDefault(tile => tile.ClothingObject == piece)?.Node;
        return new Cue(text, tile);
    }

    /// <summary>Called while the piece is out of sight. Once she only looks on, the step begins anew.</summary>
    private void WaitWhileSheBrowses()
    {
        lookingOnFor = Pointer.Delta == Vector2.Zero ? lookingOnFor + Clock.Delta : 0;
        if (lookingOnFor > Patience)
        {
            (lastStep, lookingOnFor) = (null, 0);
        }
    }

    /// <summary>Moves the picker as a step begins, and then leaves her to browse.</summary>
    private void Once(object step, Action move)
    {
        if (step != lastStep)
        {
            lastStep = step;
            move();
        }
    }
}
