using System.Globalization;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>One grade of the clothes test scene, with the number of items that have it so far.</summary>
internal sealed class ClothesTestButton
{
    private readonly Label amountText;

    public ClothesTestButton(int levelID, Action<int> onClick)
    {
        LevelID = levelID;
        var label = levelID == 0 ? "Ugly" : levelID.ToString(CultureInfo.InvariantCulture);
        Node = Kit.Column(0, Kit.Text(label, Theme.Strong), Kit.Caption("0").Bind(out amountText))
            .Justified(Align.Center)
            .Filled(Theme.PaleLilac, Theme.Gap)
            .Tappable(() => onClick(levelID))
            .Named($"Grade {label}");
    }

    public int LevelID { get; }

    public Node Node { get; }

    public void UpdateAmountText(int amount) => amountText.Text = amount.ToString(CultureInfo.InvariantCulture);
}
