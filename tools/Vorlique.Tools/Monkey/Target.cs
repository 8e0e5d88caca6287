/*
 * Describes the controls on the screen as targets that the monkey can choose from. All reads them
 * from the front of the screen, Of gives each a kind and a name, and PullOf rates how strongly it
 * draws a player who wants to get on. The kind decides which targets are counted together, so its
 * wording affects how taps are spread. The pull depends on the state of the game at that moment,
 * so targets must be read afresh for each step.
 */
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>A control that can be tapped. The tiles of one list are of one kind.</summary>
/// <param name="Pull">How much a player who wants to get on in the game is drawn to it.</param>
internal sealed record Target(string Kind, string Name, Vector2 Point, double Pull = 1)
{
    public const double PullOfAWantedItem = 500;

    /// <summary>
    /// Searches the name, which holds the text of the control's first label, so it depends on the
    /// wording on the screen.
    /// </summary>
    public bool EndsTheSave => Name.Contains("Delete account") || Name.Contains("Sign out");

    /// <summary>
    /// Compares kinds as Of builds them: a control named Map with the label "Map" has the kind
    /// "MapMap", and a Close button without a label has "Close".
    /// </summary>
    public bool LeadsOut => Kind is "Close" or "Back" or "MapMap";

    /// <summary>The club's gift is no control: it takes taps anywhere. Inside the game only.</summary>
    public static IEnumerable<Target> All() => ScreenReader.Controls().Select(control => Of(control.Node, control.Point)).Concat(
        ScreenReader.Front.FindAll<GuildGiftPopup>()
            .Select(gift => new Target("Gift", "#Gift", Runtime.Current.ToWindow(gift.Node.WorldRect.Center))));

    private static Target Of(Node control, Vector2 point)
    {
        var text = ScreenReader.Labels(control).Select(label => $" \"{ScreenReader.TextOf(label)}\"").FirstOrDefault();
        var name = $"#{control.Name}{text}";
        var role = control.Components.FirstOrDefault(part => part is ContentButton or SingleCompetitionButton or MapCityBaseButton);
        // Without one of the three known components the kind is made of the letters in the name
        // alone, so "#Tile1" and "#Tile2" share the kind "Tile".
        return new Target(role?.GetType().Name ?? string.Concat(name.Where(char.IsLetter)), name, point, PullOf(control));
    }

    private static double PullOf(Node control)
    {
        var standsOut = control.Get<ButtonLook>()?.Kind is { Raised: true } look && look != ButtonKind.Plain;
        // In these popups a raised button gets no extra pull, while their Close and Back buttons
        // get 20, which draws her out again.
        var isAside = control.FindAbove<Popup>() is IAPShopPopup or NotEnoughCurrencyPopup or PasswordSignInPopup or SettingsPopup;
        // The first arm that fits decides, so the order ranks the reasons: a raised button in the
        // top bar gets 60 and not 0.2, and a tile that meets an open requirement gets 500 however
        // it looks.
        return control switch
        {
            _ when control.FindAbove<ClothingContentButton>() is { } tile && Unmet().Any(wish => Meets(tile.ClothingObject, wish)) =>
                PullOfAWantedItem,
            _ when standsOut && !isAside => 60,
            _ when control.FindAbove<RequirementItemUI>() is { IsMet: false } => 30,
            _ when Within<SingleCompetitionButton>() || Within<NotificationTracker>() || Within<SimpleMavetteVoteUIController>() => 30,
            _ when control.FindAbove<MapCityMainButton>()?.CityObject is { Locked: false } city => IsNextStop(city) ? 200 : 10,
            _ when Within<BottomMenuMapNavigationView>() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME) ? 1 : 20,
            { Name: "Close" or "Back" } when isAside || SceneNames.IsCurrentScene(SceneNames.LEVEL_REWARDS_SCENE_NAME) => 20,
            _ when Within<TopBar>() || Within<BottomMenu>() => 0.2,
            _ => 1,
        };

        bool Within<T>()
            where T : class => control.FindAbove<T>() is not null;
    }

    /// <summary>
    /// False outside the tutorial, where an unlocked city has a pull of 10 instead of 200.
    /// </summary>
    private static bool IsNextStop(CityObject city) =>
        TutorialState.IsTutorialActive() && TutorialState.CanTravelToCity(city.Name, CityObject.CurrentlyAt?.Name ?? "");

    /// <summary>
    /// Empty when there is no current competition or no current look, and then no clothing tile
    /// counts as wanted.
    /// </summary>
    private static IEnumerable<RequirementsHolder> Unmet() => (CompetitionObject.Current?.RequirementsHardHolders ?? [])
        .Where(requirement => LoadoutObject.Current is { } look && !RequirementsHelper.AllMet([requirement], look.Loadout));

    /// <summary>
    /// Tries the item alone on the initial background, so what she already wears neither helps nor
    /// hinders it.
    /// </summary>
    private static bool Meets(ClothingObject item, RequirementsHolder requirement) =>
        RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item]));
}
