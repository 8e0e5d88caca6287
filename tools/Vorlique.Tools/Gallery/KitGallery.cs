using System.Reflection;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class KitGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("Kit", () => Show(Controls())),
        GalleryPage.Of("Kit-icons", () => Show(AllIcons())),
    ];

    private static void Show(Node sheet) => Stage.Add(Kit.Layers(Kit.Backdrop().Solid(), sheet.Fill(Theme.Margin)), int.MaxValue);

    private static Node Controls() => Kit.Column(
        Kit.Row(Kit.BackButton(() => { }), Kit.Title("The kit").Flexible(), Kit.CloseButton(() => { })),
        Kit.Row(Kit.Amount(Icons.Coin, "3,000"), Kit.Amount(Icons.Buck, "10"), Kit.Amount(Icons.Cherry, "20"), Kit.Amount(Icons.Token, "1")),
        Kit.Tabs(_ => { }, "Dresses", "Tops", "Shoes"),
        Kit.Flow(Kit.Chip("Denim"), Kit.Chip("Floral"), Kit.Chip("Party", icon: Icons.Sparkles), Kit.Badge("NEW")),
        Kit.Card(
            Kit.Emblem(Icons.Gift),
            Kit.Heading("A gift for you"),
            Kit.Paragraph("Win <b>three stars</b> in Montreal to open it."),
            Kit.Bar().Set(bar => bar.Find<Slider>()!.Value = 0.66f),
            Kit.EvenRow(Kit.QuietButton("Later"), Kit.MainButton("Open"))),
        Kit.Card(
            Kit.ListRow(Kit.Emblem(Icons.Music, 96), Kit.Subheading("Music").AlignedLeft(), control: Kit.Toggle("Music", true)),
            Kit.ListRow(Kit.Emblem(Icons.Bell, 96), Kit.Subheading("Reminders").AlignedLeft(), control: Kit.Toggle("Reminders", false))),
        Kit.Field("Your name"),
        Kit.EvenRow(
            Kit.OtherButton("Travel", icon: Icons.Plane),
            Kit.MainButton("Locked", icon: Icons.Lock).Set(button => button.Find<Button>()!.Interactable = false)));

    private static Node AllIcons() => Kit.Grid(6, 170, typeof(Icons).GetProperties(BindingFlags.Public | BindingFlags.Static).Select(
        (icon, index) => Kit.Column(8, Kit.Icon((Picture?)icon.GetValue(null), 88, index < 6 ? null : Theme.Ink)).Aligned(Align.Center)));
}
