using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static Vorlique.Game.Map.MapCameraMovementSettings;

namespace Vorlique.Game.Competition;

/// <summary>Hangs a city's list of competitions under its marker, and the card of the one picked in the list's place.</summary>
public abstract class MapCityCompetitionButton : MapCityBaseButton
{
    private const float UnitsPerCameraUnit = 80;

    private readonly CompetitionSelectionPopup list = new(() => new SingleCompetitionMapButton());
    private CompetitionInfoPopup card = null!;

    // A newcomer can be on the map before her first entry, and only this list leads her on.
    protected MapCityCompetitionButton() => ActiveOnOrAfter = TutorialStatus.IntroScene;

    public CompetitionObject? OpenCompetition => card.Node.ActiveOnStage ? card.Competition : null;

    private bool PlayerIsHere => ActiveOnState == MapButtonState.OnLocation;

    /// <summary>Opens the list. Every other city's panels close.</summary>
    public override void OnClick()
    {
        base.OnClick();
        FollowList();
    }

    public override void SetCity(CityObject city)
    {
        base.SetCity(city);
        list.SetLabelText($"Competitions in {city.Name}");
        list.DestroySingleCompetitionButtons();
        list.Setup(city.Competitions, OpenCard);
    }

    public override bool CanEnable(MapButtonState state) =>
        base.CanEnable(state) && City?.Competitions.Exists(competition => competition.CanShow()) == true;

    public void InitiateSingleCompetitionButtonLoopingPulse(CompetitionObject competition) =>
        list.InitiateSingleCompetitionButtonLoopingPulse(competition);

    // The map may have opened the list by itself; from here on the city is the player's own choice.
    public void OpenCard(CompetitionObject competition)
    {
        CityObject.CurrentlySelected = City;
        card.Setup(competition);
        ShowOnly(card);
        Follow(card, OffsetWhenInspectingCompetitionInfoUI);
    }

    public void CloseCompetitionSelectionScreen()
    {
        ShowOnly(null);
        EventManager.RequestCameraFollowTransform(City?.MapButton?.Node, OffsetWhenFocusingCity);
        CityObject.CurrentlySelected = null;
    }

    /// <summary>Goes back from the card to the list.</summary>
    public void CloseButtonClicked()
    {
        ShowOnly(list);
        FollowList();
    }

    protected Node BuildPanels() => Kit.Layers(
            list.Build(CloseCompetitionSelectionScreen, PlayerIsHere ? CityButton.BuildRow() : null).Hidden(),
            CompetitionInfoPopup.Build(out card, PlayerIsHere, CloseButtonClicked).Hidden())
        .Named(GetType().Name)
        .With(this);

    protected override void OnWake() => this.ListenUntilDestroyed(EventManager.OnCityCompetitionsListChanged, (_, city) => Refill(city));

    protected override void OnEnable()
    {
        if (City is { } city && list.GetCompetitionButtonCount() != city.Competitions.Count)
        {
            Refill(city);
        }

        this.Listen(EventManager.OnMapCityContextButtonClicked, button => ShowOnly(button == Node ? list : null));
    }

    protected override void OnDisable() => ShowOnly(null);

    private void FollowList() =>
        Follow(list, PlayerIsHere ? OffsetWhenInspectingCompetitionSelectionUIOnCity : OffsetWhenInspectingCompetitionSelectionUIOffCity);

    private void Follow(Popup panel, Vector3 offset)
    {
        // The city keeps clear of the notices above, as far as the panel leaves room for the trip's bar and a list's bubble below.
        panel.Node.LayoutNow();
        var isCrowded = TravelController.InTransit || (panel == list && TutorialState.IsTutorialActive());
        var lowestEnd = PlayerIsHere ? 9.9f : isCrowded ? 5.6f : 7.5f;
        offset.Y = MathF.Min(offset.Y, lowestEnd - panel.Node.Height / UnitsPerCameraUnit);
        EventManager.RequestCameraFollowTransform(panel.Node, offset);
    }

    private void Refill(CityObject city)
    {
        if (city == City)
        {
            var wasOpen = list.Node.Active || card.Node.Active;
            SetCity(city);
            ShowOnly(wasOpen ? list : null);
        }
    }

    private void ShowOnly(Popup? panel) => (list.Node.Active, card.Node.Active) = (panel == list, panel == card);
}
