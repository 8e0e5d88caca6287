/*
 * Decides whether a button beside a city's marker may be offered, from the tutorial, the
 * connection, the city's lock and the player's whereabouts. The conditions are set at creation,
 * SetCity supplies the city, and CanEnable weighs them all against the state that its caller
 * passes in.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Where the player is, seen from a city.</summary>
public enum MapButtonState
{
    OnLocation = 0,
    OffLocation = 1,
    Both = 2,
}

/// <summary>A button beside a city's marker, and the conditions under which it is offered.</summary>
public class MapCityBaseButton : Component
{
    public MapButtonState ActiveOnState { get; init; } = MapButtonState.OffLocation;
    public bool RequiresInternet { get; init; }
    public bool DisableWhenInTransit { get; init; }
    public bool DisableIfCityLocked { get; init; }
    public IReadOnlyList<TutorialStatus> ActiveOn { get; init; } = [];
    public TutorialStatus ActiveOnOrAfter { get; init; } = TutorialStatus.None;

    protected CityObject? City { get; private set; }

    public virtual void OnClick() => EventManager.MapCityContextButtonClicked(Node);

    public virtual void SetCity(CityObject city) => City = city;

    public virtual bool CanEnable(MapButtonState state) =>
        IsActiveOnTutorialState(TutorialState.TutorialStatus)
        && (!RequiresInternet || MultiplayerController.ServerTimeAvailable)
        && (!DisableIfCityLocked || Unlocked())
        && (ActiveOnState == state || ActiveOnState == MapButtonState.Both)
        && (!DisableWhenInTransit || CityObject.CurrentlyAt is not null);

    /// <summary>
    /// A button needs ActiveOn or ActiveOnOrAfter set: with both left at their defaults, no status
    /// enables it.
    /// </summary>
    public bool IsActiveOnTutorialState(TutorialStatus status) =>
        ActiveOn.Contains(status) || (ActiveOnOrAfter != TutorialStatus.None && TutorialState.IsAtOrPassedCheckpoint(ActiveOnOrAfter));

    public void SimulateButtonClick()
    {
        Node.Active = true;
        OnClick();
    }

    /// <summary>
    /// A city that began locked counts as open only after the map has played its unlock. The
    /// starting city has no unlock to wait for.
    /// </summary>
    protected bool Unlocked() => City is { Locked: false } city && (city.UnlockAnimationShown || !city.InitiallyLocked);
}
