/*
 * Shows a few new garments and leads to a dressing scene with their filter on. The filter is added
 * after the scene has loaded: the button subscribes ShowNewArrivals and starts the load, and the
 * handler unsubscribes itself when it runs.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Shows a few of the new arrivals, and leads to the wardrobe filtered to them.</summary>
public sealed class NewArrivalsPopup : Popup
{
    private const int Samples = 6;

    public static Node Build()
    {
        var popup = new NewArrivalsPopup();
        // Items are numbered within their type and sorted by that number, so each type gives its
        // first item before any gives a second. Types A, A, A, B, C come out as A1, B1, C1, A2,
        // A3.
        var samples = Catalogue.Clothes
            .Where(item => !item.IsAlternative && item.CorrectVersion() && item.HasFilter(Filter.ExclusiveNewArrival))
            .DistinctBy(item => item.SpineSkinTemplateName)
            .GroupBy(item => item.ExternalType)
            .SelectMany(type => type.Index())
            .OrderBy(sample => sample.Index)
            .Take(Samples)
            .Select((sample, place) => Kit.Layers(Kit.Art(sample.Item.Visual, radius: 16).Fill(20))
                .Filled(Theme.Blush, Theme.CardRadius)
                .With(new PopIn(0.15f + 0.06f * place)));
        return Kit.Dialog(popup,
            Kit.Title("New Arrivals"),
            Kit.Grid(3, 256, samples).Justified(Align.Center).Holding(Kit.Twinkles().Fill()),
            Kit.Paragraph("Fresh styles have just come in. Be the first to wear them!"),
            Kit.MainButton("Take a look", popup.OnButtonClick, Icons.Sparkles),
            Kit.CornerClose(popup.Close));
    }

    public void OnButtonClick()
    {
        // Ignoring taps during a transition keeps the handler from being subscribed again.
        if (!Transition.IsBusy)
        {
            Scenes.Loaded += ShowNewArrivals;
            var dressing = SceneNames.IsCurrentScene(SceneNames.DRESSUP_SCENE_NAME);
            Transition.LoadScene(dressing ? SceneNames.DRESSUP_SCENE_NAME : SceneNames.ROOM_SCENE_NAME);
        }
    }

    private static void ShowNewArrivals(string sceneName)
    {
        Scenes.Loaded -= ShowNewArrivals;
        if (PanelScroller.Instance is not null)
        {
            ClothingObjectFilterHelper.AddFilter(Filter.ExclusiveNewArrival);
        }
    }
}
