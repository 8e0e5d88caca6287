/*
 * Shows random dressed looks in several sizes, a sheet of item icons, and the clothes test scene.
 * The looks are drawn anew on each run, so two runs need not match.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class WardrobeGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("Looks", () => Show(LooksInEveryShape())),
        GalleryPage.Of("Item-icons", () => Show(ItemIcons())),
        new("ClothesTestScene", player =>
        {
            player.Do(() => Scenes.Load("ClothesTestScene"));
            player.Tap("#Grade 7");
            player.Tap("#Grade Ugly");
            player.Tap("#Previous");
        }),
    ];

    private static void Show(Node sheet) => Stage.Add(Kit.Layers(Kit.Backdrop().Solid(), sheet.Fill(Theme.Gap)), int.MaxValue);

    private static Node LooksInEveryShape() => Kit.Column(
        Kit.EvenRow(RandomLook(1100), RandomLook(1100)),
        Kit.Row(RandomLook(700).Flexible(2), RandomLook(700).Flexible()));

    private static Node RandomLook(float height)
    {
        var look = SimpleMavetteController.Build(out var display, Theme.CardRadius);
        var clothes = Catalogue.Tabs[0].GetClothingTypes()
            .Select(type => Catalogue.ClothesOf(type).Where(item => !item.IsEmpty).ToList())
            .Where(choices => choices.Count > 0)
            .Select(Dice.Pick);
        // The picks are lazy: they are made as the sequence is read, and a second reading would
        // draw other clothes.
        display.Setup(new Loadout(Dice.Pick(Catalogue.Backgrounds), clothes));
        return look.Sized(height: height);
    }

    /// <summary>
    /// Takes the last three of each type and stops at 60, which 20 types with three each already
    /// reach; types after that do not appear.
    /// </summary>
    private static Node ItemIcons() => Kit.Grid(6, 150, Catalogue.Tabs[0].GetClothingTypes()
        .SelectMany(type => Catalogue.ClothesOf(type).Where(item => !item.IsAlternative).TakeLast(3))
        .Take(60)
        .Select(item => Kit.Layers(Kit.Art(item.Visual, radius: 16).Fill(8)).Filled(Theme.White, Theme.Gap)));
}
