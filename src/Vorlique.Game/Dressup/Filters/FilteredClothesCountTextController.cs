using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>Says how many of the tab's items the filters leave.</summary>
public sealed class FilteredClothesCountTextController(Label countText) : Component
{
    public static Node Build() => Kit.Caption().OneLine().Bind(out Label text).With(new FilteredClothesCountTextController(text));

    protected override void OnEnable()
    {
        this.ListenToSelection(Refresh);
        Refresh();
    }

    private void Refresh()
    {
        // The tile that takes a garment off is not in the total either.
        var shown = ClothingObjectFilterHelper.CurrentFilteredClothes.Count(item => !item.IsEmpty);
        countText.Text = Invariant($"{shown} / {ClothingObjectFilterHelper.GroupedClothesCount}");
    }
}
