/*
 * Presents an unlocked city in a list of all cities and selects it when the popup closes. Open
 * creates the popup, calls Setup and stores the selection in onDismissed, which the close handler
 * runs; CloseSilently drops it first. Setup fills the rows and starts a timed sequence in which
 * the list scrolls if needed, the rose line grows to the furthest city reached, and the new row
 * comes into focus. The delays are separate numbers that must be changed together.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The whole journey as a list, with a line that grows down to the new city. The map stays in reach above it.</summary>
public sealed class NewCityUnlockedPopup : Popup
{
    private const int RowsInView = 5;
    private const float LineTime = 0.5f;

    private ScrollView scrollRect = null!;
    private Node rows = null!;
    private Node pinkLine = null!;
    private Label subtitle = null!;
    private Action? onDismissed;

    public static Node Build()
    {
        var popup = new NewCityUnlockedPopup();
        // The line runs from the centre of the first row to that of the last, one row fewer than
        // there are cities: 10 cities give 9 * 112 = 1008.
        var wholeJourney = (CityObjectList.All.Count() - 1) * NewCityUnlockedCityView.RowHeight;
        popup.rows = Kit.Column(0, BuildLine(Theme.Line, wholeJourney), BuildLine(Theme.Rose, 0).As(out popup.pinkLine));
        var card = Kit.Card(
                Kit.Column(0, Kit.Heading("New city unlocked!"), Kit.Text("", Theme.Label, Theme.SoftInk).Bind(out popup.subtitle)),
                Kit.ScrollDown(popup.rows).Flexible().Bind(out popup.scrollRect),
                Kit.MainButton("Let's go!", popup.Close).AnsweringEscape())
            .Padded(40)
            .Filled(Theme.Paper, 56)
            .Shadowed(Theme.DeepShadow)
            .Solid()
            .Sized(880, 1060)
            .At(Anchor.Bottom, y: BottomMenu.BottomMenuHeight + Theme.Gap);
        // The field is read at closing time, so the action that Open assigns later, or its
        // removal, takes effect.
        popup.onClose += () => popup.onDismissed?.Invoke();
        return Kit.Overlay(popup, card);
    }

    /// <summary>Selects the city in the end, unless the player chooses one by herself.</summary>
    public static void Open(CityObject unlockedCity) => BaseScene.Instance?.OpenPopup<NewCityUnlockedPopup>(
        PopupNames.NEW_CITY_UNLOCKED_POPUP_NAME,
        popup =>
        {
            popup.Setup(unlockedCity);
            popup.onDismissed = () => CityObject.CurrentlySelected = unlockedCity;
        },
        darkenBackground: false,
        fullscreenBlock: false,
        closeOnBackgroundClick: false);

    public void Setup(CityObject unlockedCity)
    {
        CityObject.CurrentlySelected = null;
        Notifications.Instance?.Hide();
        var cities = CityObjectList.All;
        // Indexes start at 0, so the five rows in view hold 0 to 4 and index 5 is the first to
        // need scrolling.
        var scrolls = unlockedCity.Index >= RowsInView;
        subtitle.Text = $"{unlockedCity.Name} is waiting for you";
        foreach (var city in cities)
        {
            // The new city is tested first, since it may already count as unlocked and would then
            // miss its transition.
            var state = city == unlockedCity ? CityLockedState.LockedToUnlockedTransition
                : city.Locked ? CityLockedState.Locked
                : CityLockedState.Unlocked;
            rows.AddChild(NewCityUnlockedCityView.Build(out var row));
            // The focus starts 0.05 seconds before the line arrives. Without scrolling the line
            // runs from 0.85 to 1.35; with it, the list moves from 0.35 to 1.35 and the line from
            // 1.35 to 1.85.
            row.Setup(city, state, delayIfNewest: scrolls ? 1.8f : 1.3f);
        }

        var lineDelay = scrolls ? 1.35f : 0.85f;
        SoundManager.Instance.Play(Sound.CityUnlock1);
        Tween.Delay(Node, lineDelay, () => SoundManager.Instance.Play(Sound.CityUnlock2));
        var reached = cities.MostProgressed?.Index ?? 0;
        // The line starts one city short and grows by a single row: for index 3, from 224 to 336.
        // For index 0 it stays at 0.
        pinkLine.Height = Math.Max(0, reached - 1) * NewCityUnlockedCityView.RowHeight;
        pinkLine.ResizeTo(pinkLine.SizeDelta with { Y = reached * NewCityUnlockedCityView.RowHeight }, LineTime)
            .After(lineDelay)
            .Eased(Ease.InCubic)
            .Then(() => SoundManager.Instance.Play(Sound.CityUnlock3));
        if (scrolls)
        {
            var share = (float)unlockedCity.Index / cities.Count();
            // The factor pushes later cities further down the list. Index 6 of 10 gives 0.6 * 1.2
            // = 0.72 of the range, and index 9 gives 1.215, clamped to 1.
            Tween.Value(Node, 0, Maths.Clamp01(share * float.Lerp(0.9f, 1.4f, share)), 1, ScrollTo).After(0.35f).Eased(Ease.InOutSine);
        }
    }

    /// <summary>Closes the popup for a player who has chosen a city by herself.</summary>
    public void CloseSilently()
    {
        // Cleared before closing, or the close handler would replace the player's choice with the
        // new city.
        onDismissed = null;
        Close();
    }

    /// <summary>
    /// Taking off 6, half the line's width, centres it on the circles, and half a row down is the
    /// middle of the first row.
    /// </summary>
    private static Node BuildLine(Color color, float height) => new Node("Line")
        .Filled(color)
        .Sized(12, height)
        .At(Anchor.TopLeft, NewCityUnlockedCityView.CircleCentre - 6, -NewCityUnlockedCityView.RowHeight / 2);

    private void ScrollTo(float share) => scrollRect.Offset = share * scrollRect.Range;
}
