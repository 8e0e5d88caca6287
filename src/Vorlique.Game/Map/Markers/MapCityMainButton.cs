/*
 * Decides what state a city's marker is in, what a tap does and when the unlock plays. A tap sets
 * CityObject.CurrentlySelected; each enabled marker listens for that change, so the chosen one
 * opens and the others close, and a selection made by other code takes the same path. The player's
 * arrival swaps the context button and refreshes the look. The locked state is not stored but
 * worked out by GetUnlockedState on each call, so UpdateLockedState has to run after anything that
 * alters it.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

public enum CityLockedState
{
    Locked = 0,

    /// <summary>Locked, but the next to open.</summary>
    NextUnlocked = 1,

    /// <summary>Unlocked, though the map has yet to show it.</summary>
    LockedToUnlockedTransition = 2,
    Unlocked = 3,
}

/// <summary>A city's marker. A tap selects the city, which opens its competitions and shows the route there.</summary>
public sealed partial class MapCityMainButton : Component
{
    /// <summary>Seconds from the start of an unlock until the camera turns to it.</summary>
    public const float UnlockCityDelay = 2.5f;

    private MapCityCompetitionButton competitionEnterButton = null!;
    private MapCityCompetitionButton competitionInfoButton = null!;
    private NextUnlockedCityIndicator nextUnlockedCityIndicator = null!;
    /// <summary>
    /// Set when the unlock starts and not reset, so a marker plays it at most once, even if it is
    /// selected again while UnlockAnimationShown is still false.
    /// </summary>
    private bool unlocking;

    private MapCityMainButton(CityObject city) => CityObject = city;

    public event Action<bool>? OnActiveStateChanged;

    public CityObject CityObject { get; }

    /// <summary>The city's competitions are open beside the marker.</summary>
    public bool Active { get; private set; }

    public MapButtonState MapButtonState => PlayerIsHere ? MapButtonState.OnLocation : MapButtonState.OffLocation;

    private bool PlayerIsHere => CityObject.CurrentlyAt == CityObject;
    /// <summary>
    /// Worked out on each use, so it changes over as soon as CurrentlyAt does. That is why
    /// CloseContextButtons closes both buttons: the one that was opened may no longer be the one
    /// returned here.
    /// </summary>
    private MapCityCompetitionButton ContextButton => PlayerIsHere ? competitionEnterButton : competitionInfoButton;

    /// <summary>
    /// The arms are tried from the top, so their order matters. A locked city is first tested for
    /// being next; without a map manager that test compares null with true, fails, and leaves
    /// Locked. A city that began locked and is now open stays in the transition until
    /// UnlockAnimationShown is set, while one that was open from the start is Unlocked at once.
    /// </summary>
    public CityLockedState GetUnlockedState() => CityObject switch
    {
        { Locked: true } when CompetitionMapManager.Instance?.IsNextUnlockableCity(CityObject) == true => CityLockedState.NextUnlocked,
        { Locked: true } => CityLockedState.Locked,
        { InitiallyLocked: true, UnlockAnimationShown: false } => CityLockedState.LockedToUnlockedTransition,
        _ => CityLockedState.Unlocked,
    };

    public void UpdateLockedState()
    {
        Show(GetUnlockedState());
        // Switched off first because OfferHint leaves the node untouched when the city is not
        // next, and an old hint would stay.
        nextUnlockedCityIndicator.Node.Active = false;
        OfferHint();
        ControlNotificationCanvas();
    }

    /// <summary>Shows the badge while a row of the city's list has one.</summary>
    public void ControlNotificationCanvas() => badge.Active =
        !Active && !PlayerIsHere && !CityObject.Locked && CityObject.Competitions.Exists(competition => competition.HasNews);

    /// <summary>Opens the city's competitions, also in place of the card of one of them.</summary>
    public void Activate()
    {
        if (!Active)
        {
            SetActive(true);
            Node.BringToFront();
            ContextButton.Node.Parent!.BringToFront();
            OfferHint();
        }

        if (ContextButton.CanEnable(MapButtonState))
        {
            ContextButton.SimulateButtonClick();
        }
    }

    public void Deactivate()
    {
        if (Active)
        {
            SetActive(false);
            CloseContextButtons();
        }
    }

    /// <summary>Plays the unlock, if the city is waiting for that.</summary>
    public void UnlockButton()
    {
        if (unlocking || GetUnlockedState() != CityLockedState.LockedToUnlockedTransition)
        {
            return;
        }

        unlocking = true;
        NextUnlockedCityIndicator.Shown = false;
        RattlePadlock();
        // Until the delay has passed the flag is false and the state is still the transition, so
        // ShowRoute sends Hide for a city selected meanwhile.
        Tween.Delay(Node, UnlockCityDelay + MapCameraMovementSettings.MovementSpeedBetweenTransitions, () =>
        {
            CityObject.UnlockAnimationShown = true;
            Celebrate();
        });
    }

    public void PulseCompetitionButton(CompetitionObject competition) =>
        ContextButton.InitiateSingleCompetitionButtonLoopingPulse(competition);

    /// <summary>
    /// Makes the marker reachable from its city, as when the camera turns back to it after a gift.
    /// OnDestroy clears the reference, so users must expect null.
    /// </summary>
    protected override void OnWake() => CityObject.MapButton = this;

    protected override void OnEnable()
    {
        this.Listen(CityObject.OnCurrentlySelectedCityObjectChanged, OnMapCityButtonClicked);
        this.Listen(CityObject.OnCurrentCityObjectChanged, OnCurrentCityObjectChanged);
        this.Listen(CityObject.OnLockedStatusChanged, UpdateLockedState);
        this.Listen(EventManager.OnCityCompetitionsListChanged, (_, _) => ControlNotificationCanvas());
        foreach (var competition in CityObject.Competitions)
        {
            this.Listen(competition.OnRandomPlayerCompetitionStatusChanged, (_, _) => ControlNotificationCanvas());
        }
    }

    protected override void OnFirstFrame() => UpdateLockedState();

    protected override void OnDestroy() => CityObject.MapButton = null;

    /// <summary>
    /// Active is set first because the two refreshes read it; the event comes last, when the marker
    /// already shows its new state.
    /// </summary>
    private void SetActive(bool active)
    {
        Active = active;
        ShowActivity();
        ControlNotificationCanvas();
        OnActiveStateChanged?.Invoke(active);
    }

    private void CloseContextButtons() => competitionEnterButton.Node.Active = competitionInfoButton.Node.Active = false;

    private void OfferHint()
    {
        if (GetUnlockedState() == CityLockedState.NextUnlocked && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.FirstCompetitionWon))
        {
            // The hint names the city before this one, so index 3 names index 2. Max keeps index 0
            // from reaching below the list.
            var before = CityObjectList.All[Math.Max(0, CityObject.Index - 1)];
            nextUnlockedCityIndicator.SetText($"Win any <b>{before.Name}</b> competition to unlock <b>{CityObject.Name}</b>");
            nextUnlockedCityIndicator.Node.Active = !NextUnlockedCityIndicator.Shown;
        }
    }

    private void Toggle()
    {
        CityObject.CurrentlySelected = Active ? null : CityObject;
        if (!Active)
        {
            EventManager.RequestCameraFollowTransform(Node, MapCameraMovementSettings.OffsetWhenFocusingCity);
        }
    }

    /// <summary>
    /// Each selection reaches all listening markers, and null matches none of them, so clearing the
    /// selection closes the open one.
    /// </summary>
    private void OnMapCityButtonClicked(CityObject? selected)
    {
        if (selected == CityObject)
        {
            UnlockButton();
            Activate();
            CityObject.IsNews = false;
            BaseScene.Instance?.GetActivePopupOfType<NewCityUnlockedPopup>()?.CloseSilently();
            ShowRoute();
        }
        else
        {
            Deactivate();
        }
    }

    /// <summary>
    /// A route needs a start and a city whose unlock has been shown. Failing either, Hide is sent,
    /// which also takes away a line left by an earlier selection.
    /// </summary>
    private void ShowRoute() =>
        EventManager.RequestTravelLine(GetUnlockedState() == CityLockedState.Unlocked && CityObject.CurrentlyAt is { } from
            ? new TravelLineVisualEventArgs(from.Position, CityObject.Position, Show: true)
            : TravelLineVisualEventArgs.Hide);

    // A landing opens the city, but takes nothing from the player that she has opened meanwhile.
    private void OnCurrentCityObjectChanged(CityObject? city)
    {
        var selected = CityObject.CurrentlySelected;
        // Noted before Deactivate closes the buttons, so that the same card can be opened again on
        // the enter button after a landing.
        var competition = competitionInfoButton.OpenCompetition;
        // A marker selected while the player is elsewhere stays open and only has its route
        // redrawn from the new place. All others close, including that of the city just reached,
        // so that Activate can open it afresh with the enter button.
        if (selected == CityObject && city != CityObject)
        {
            ShowRoute();
        }
        else
        {
            Deactivate();
        }

        // The ?? lets a landing open this marker when nothing is selected or this very city is.
        // With another city selected, or the unlock popup showing, it stays closed.
        if (city == CityObject && (selected ?? city) == city && !BaseScene.Shows<NewCityUnlockedPopup>())
        {
            Activate();
            if (competition is not null)
            {
                competitionEnterButton.OpenCard(competition);
            }
        }

        // Needed on every path, since size, colours and badge all depend on whether the player is
        // here.
        UpdateLockedState();
    }
}
