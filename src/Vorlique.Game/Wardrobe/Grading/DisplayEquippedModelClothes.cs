using Vorlique.Game.Core;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Wardrobe;

/// <summary>A developer's label that lists what the dress-up model wears, without the pieces that are put on automatically.</summary>
internal sealed class DisplayEquippedModelClothes(Label text) : Component
{
    private static readonly ClothingType[] Unlisted =
        [EthnicityBody, EyeLash, EyeEffect, LipGloss, LingerieBottom, LingerieTop, EthnicityArms, UNUSED];

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnEquippedClothesChanged, Show);
        Show(Stage.Find<Mavette>()?.GetDistinctClothes() ?? []);
    }

    private void Show(List<ClothingObject> clothes) =>
        text.Text = string.Concat(clothes.Where(item => !Unlisted.Contains(item.ExternalType)).Select(item => $"{item.Name}\n"));
}
