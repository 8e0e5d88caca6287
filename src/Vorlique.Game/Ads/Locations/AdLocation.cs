/*
 * Lists the keywords under which ads can be requested, and ties each configured ad to one of them.
 * Static fields are initialised from top to bottom: first the list, then the keywords that fill
 * it, then the forced and soft groups that refer to them. Keywords are records and so compare by
 * their text, which lets the two lookup methods find a match with a newly made keyword.
 */
namespace Vorlique.Game.Ads;

/// <summary>The name under which the game asks for an advertisement.</summary>
public sealed record AdLocationKeyword(string keyword);

/// <summary>One configured ad at one keyword. Locations whose ads have the same network, key and type share their unit.</summary>
public sealed class AdLocation
{
    // Filled by the keywords below, so it must be declared before them.
    private static readonly List<AdLocationKeyword> All = [];

    /// <summary>
    /// Each Listed call also adds the keyword to all_locations, in the order of declaration.
    /// </summary>
    public static readonly AdLocationKeyword KEYWORD_START = Listed("start");
    public static readonly AdLocationKeyword KEYWORD_BETWEEN_SCENES = Listed("between_scenes");
    public static readonly AdLocationKeyword KEYWORD_MOVIE_THEATER = Listed("movie_theater");
    public static readonly AdLocationKeyword KEYWORD_SCENE_BANNER = Listed("scene_banner");
    /// <summary>
    /// The text is what has to match, not the field's name: "forced" finds this keyword and
    /// "branch_end" does not.
    /// </summary>
    public static readonly AdLocationKeyword KEYWORD_BRANCH_END = Listed("forced");
    public static readonly AdLocationKeyword KEYWORD_PURCHASE_BRANCH = Listed("purchase_branch");
    public static readonly AdLocationKeyword KEYWORD_PURCHASE_UNLOCK_ALL = Listed("purchase_unlock_all");
    public static readonly AdLocationKeyword KEYWORD_PURCHASE_TIME_LIMIT = Listed("purchase_time_limit");
    public static readonly AdLocationKeyword KEYWORD_DRESS_UP_ITEM = Listed("dressup_item");
    public static readonly AdLocationKeyword KEYWORD_DECORATE_ITEM = Listed("decorate_item");
    public static readonly AdLocationKeyword KEYWORD_DRAWING_COLOR = Listed("drawing_color");
    public static readonly AdLocationKeyword KEYWORD_DRAWING_ITEM = Listed("drawing_item");
    public static readonly AdLocationKeyword KEYWORD_MAIN_MAP_PANEL = Listed("main_map_panel");
    public static readonly AdLocationKeyword KEYWORD_MAP_PANEL = Listed("map_panel");
    public static readonly AdLocationKeyword KEYWORD_START_PANEL = Listed("start_panel");
    public static readonly AdLocationKeyword KEYWORD_PURCHASE_LIVE = Listed("purchase_live");
    public static readonly AdLocationKeyword KEYWORD_INCREASE_STATUS = Listed("increase_status");
    public static readonly AdLocationKeyword KEYWORD_DRAG_ITEM = Listed("drag_and_drop_item");
    public static readonly AdLocationKeyword KEYWORD_REWARD_COINS = Listed("reward_coins");
    public static readonly AdLocationKeyword KEYWORD_DOUBLE_COINS = Listed("double_coins");
    public static readonly AdLocationKeyword KEYWORD_TOOL_UNLOCK = Listed("tool_unlock");
    public static readonly AdLocationKeyword KEYWORD_NOT_ENOUGH_COINS = Listed("not_enough_coins");
    public static readonly AdLocationKeyword KEYWORD_TIMED_GIFT = Listed("timed_gift");
    public static readonly AdLocationKeyword KEYWORD_CUSTOM_MORE_APPS = Listed("custom_more_apps");
    public static readonly AdLocationKeyword KEYWORD_WATCH_AD_BUTTON = Listed("watch_ad_button");
    public static readonly AdLocationKeyword KEYWORD_BRANCH_START_END = Listed("branch_start_end");
    /// <summary>
    /// Made with new instead of Listed, so it stays out of all_locations.
    /// </summary>
    public static readonly AdLocationKeyword KEYWORD_DEBUG_CONSOLE = new("debug_console");

    /// <summary>Where ads come unasked for, and so have to keep their distance from each other.</summary>
    public static IReadOnlyList<AdLocationKeyword> forced_locations { get; } =
        [KEYWORD_START, KEYWORD_BETWEEN_SCENES, KEYWORD_BRANCH_END, KEYWORD_BRANCH_START_END];

    /// <summary>The only places where the full edition shows ads.</summary>
    public static IReadOnlyList<AdLocationKeyword> soft_locations { get; } =
        [KEYWORD_START_PANEL, KEYWORD_MAIN_MAP_PANEL, KEYWORD_MAP_PANEL, KEYWORD_MOVIE_THEATER];

    /// <summary>
    /// A view of the live list, not a copy.
    /// </summary>
    public static IReadOnlyList<AdLocationKeyword> all_locations => All;

    /// <summary>
    /// Compared by its text when AdServices gathers the ads of a location for its log.
    /// </summary>
    public required AdLocationKeyword keyword { get; init; }
    /// <summary>
    /// May be shared with other locations, so loading or showing it changes the state for all of
    /// them. The unit itself remembers which location it was last chosen for.
    /// </summary>
    public required AdData ad { get; init; }
    /// <summary>
    /// The ids are optional, unlike keyword and ad, and stay 0 when the initialiser leaves them
    /// out.
    /// </summary>
    public int location_id { get; init; }
    public int campaign_id { get; init; }
    public int ad_id { get; init; }

    /// <summary>This ad's weight in the random choice.</summary>
    public double fill_rate { get; init; }

    /// <summary>Lower values are tried first.</summary>
    public int priority { get; init; }

    /// <summary>
    /// Matches the whole text and its case: "start" is forced, while "Start" and "start_panel" are
    /// not. An unknown name gives false.
    /// </summary>
    public static bool IsLocationForced(string location) => forced_locations.Contains(new AdLocationKeyword(location));

    /// <summary>
    /// For example, "map_panel" is soft and "scene_banner" is not. No keyword is in both groups.
    /// </summary>
    public static bool IsLocationSoft(string location) => soft_locations.Contains(new AdLocationKeyword(location));

    /// <summary>
    /// Returns the very instance it has just added, so the field and the list share one object.
    /// Duplicates are not checked: the same text listed twice would appear twice in all_locations.
    /// </summary>
    private static AdLocationKeyword Listed(string keyword)
    {
        All.Add(new AdLocationKeyword(keyword));
        return All[^1];
    }
}
