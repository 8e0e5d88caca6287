/*
 * Lays out three gallery pages of what Kit builds: a sheet of sample controls, a grid of the icons
 * and an empty list. Pages gives each page a lambda, so a node tree is built only when that lambda
 * is called, not when the list is read. Controls and AllIcons return a tree without showing it,
 * and Show puts the finished tree on the stage.
 */
using System.Reflection;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class KitGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("Kit", () => Show(Controls())),
        GalleryPage.Of("Kit-icons", () => Show(AllIcons())),
        GalleryPage.Of("Kit-empty", () => Show(Kit.EmptyList(Icons.Friends, "Nobody here yet", "A line on how to fill the list."))),
    ];

    /// <summary>
    /// One node carries both backdrop and sheet, so they are added to the stage together. The
    /// largest int is passed along with it, so no other call can give a higher number.
    /// </summary>
    private static void Show(Node sheet) => Stage.Add(Kit.Layers(Kit.Backdrop().Solid(), sheet.Fill(Theme.Margin)), int.MaxValue);

    /// <summary>
    /// The sample values agree with each other: 13 of 20 likes is 0.65 of the bar. The tag sprite=0
    /// points to the first entry of Sprites, so the paragraph needs its list of one coin.
    /// </summary>
    private static Node Controls() => Kit.Column(
        Kit.Row(Kit.BackButton(() => { }), Kit.Title("The kit").Flexible(), Kit.IconButton("Settings", Icons.Settings)),
        Kit.Row(40, new[] { Icons.Coin, Icons.Buck, Icons.Cherry, Icons.Token }.Select(icon => Kit.Amount(icon, "120"))),
        Kit.Tabs(_ => { }, "Dresses", "Shoes", "Hair"),
        Kit.Card(
            Kit.Row(Kit.Emblem(Icons.Trophy, 112), Kit.Heading("Denim Party").AlignedLeft().Flexible(), Kit.Badge("NEW")),
            Kit.Paragraph($"Wear <b>something blue</b> and win {Markup.Colored("600", Theme.DeepGold)} <sprite=0> from the judges.")
                .AlignedLeft()
                .Set(node => node.Get<Label>()!.Sprites = [Icons.Coin]),
            Kit.Bar().Set(node => node.Get<Slider>()!.Value = 0.65f),
            Kit.Row(Kit.Caption("13 of 20 likes"), Kit.Spacer(), Kit.Row(4, Enumerable.Range(0, 5).Select(_ => Kit.Icon(Icons.GoldStar))))),
        Kit.Flow(
            Kit.Chip("Summer", icon: Icons.Check).Set(node => node.Get<Chip>()!.Selected = true),
            Kit.Chip("Casual"),
            Kit.Chip("Favorites", icon: Icons.Heart)),
        Kit.ListRow(Kit.Emblem(Icons.Music, 88), Kit.Text("Music", Theme.Label), Kit.Caption("In every city"), Kit.Toggle("Music", true)),
        Kit.ListRow(Kit.Emblem(Icons.Bell, 88), Kit.Text("Reminders", Theme.Label), control: Kit.Toggle("Reminders", false)),
        Kit.Field("Your name"),
        Kit.EvenRow(Kit.QuietButton("Not now"), Kit.MainButton("Enter", icon: Icons.Hanger)),
        Kit.EvenRow(
            Kit.OtherButton("Watch", icon: Icons.Video).Compact(),
            Kit.Button(ButtonKind.Prize, "Collect").Compact(),
            Kit.MainButton("Sold out").Compact().Set(node => node.Get<Button>()!.Interactable = false)),
        Kit.Link("Privacy policy"));

    /// <summary>
    /// Reflection reads the public static properties of Icons, so a new icon turns up here without
    /// an edit. The cast throws if such a property holds something other than a Picture.
    /// </summary>
    private static Node AllIcons() => Kit.Grid(7, 128, typeof(Icons).GetProperties(BindingFlags.Public | BindingFlags.Static)
        .Select(icon => (Picture?)icon.GetValue(null))
        .Select(picture => Kit.Layers(Kit.Icon(picture, 88)).Filled(Theme.DeepLilac, Theme.CardRadius)));
}
