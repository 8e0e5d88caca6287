namespace Vorlique.Game.Core;

/// <summary>The names of all scenes, and which of them the player is in and came from.</summary>
public static class SceneNames
{
    public const string DRESSUP_SCENE_NAME = "DressupScene";
    public const string LOADING_SCENE_NAME = "LoadingScene";
    public const string TUTORIAL_SCENE_NAME = "TutorialScene";
    public const string VOTE_SCENE_NAME = "VoteScene";
    public const string COMPETITIONENTER_SCENE_NAME = "CompetitionEnterScene";
    public const string COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME = "CompetitionCompletedRandomsScene";
    public const string COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME = "CompetitionCompletedFriendsScene";
    public const string COMPETITIONTRENDS_SCENE_NAME = "CompetitionTrendsScene";
    public const string COMPETITIONMAP_SCENE_NAME = "CompetitionMapScene";
    public const string ROOM_SCENE_NAME = "RoomScene";
    public const string COMPETITIONTOPS_SCENE_NAME = "CompetitionTopsScene";
    public const string COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME = "CompetitionRecentWinningLooksScene";
    public const string LEVEL_REWARDS_SCENE_NAME = "LevelRewardsScene";
    public const string BLANK_SCENE_NAME = "BlankScene";
    public const string COMPETITION_IN_PROGRESS_SCENE_NAME = "CompetitionInProgressScene";
    public const string CLOTHES_TEST_SCENE_NAME = "ClothesTestScene";
    public const string WHEEL_OF_FORTUNE_SCENE_NAME = "WheelOfFortuneScene";
    public const string GUILD_SCENE_NAME = "GuildsScene";

    private static string currentSceneName = LOADING_SCENE_NAME;
    private static string lastSceneName = LOADING_SCENE_NAME;

    public static List<string> AllSceneNames =>
    [
        DRESSUP_SCENE_NAME,
        LOADING_SCENE_NAME,
        TUTORIAL_SCENE_NAME,
        VOTE_SCENE_NAME,
        COMPETITIONENTER_SCENE_NAME,
        COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME,
        COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME,
        COMPETITIONTRENDS_SCENE_NAME,
        COMPETITIONMAP_SCENE_NAME,
        ROOM_SCENE_NAME,
        COMPETITIONTOPS_SCENE_NAME,
        COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME,
        LEVEL_REWARDS_SCENE_NAME,
        BLANK_SCENE_NAME,
        COMPETITION_IN_PROGRESS_SCENE_NAME,
        CLOTHES_TEST_SCENE_NAME,
        WHEEL_OF_FORTUNE_SCENE_NAME,
        GUILD_SCENE_NAME,
    ];

    /// <summary>Whether the player is on one of the screens that popups may greet her on.</summary>
    public static bool IsInHomeScene => IsCurrentScene(DRESSUP_SCENE_NAME, ROOM_SCENE_NAME, COMPETITIONMAP_SCENE_NAME);

    /// <summary>Where the scenes lead back that the player only looks in on: to her dressing or, from anywhere else, to the map.</summary>
    public static string WayBack { get; private set; } = COMPETITIONMAP_SCENE_NAME;

    /// <summary>Whether the player has come back here from scenes that she only looked in on, or from the last step before an entry.</summary>
    public static bool HasComeBack { get; private set; }

    public static void Initialize() => Scenes.Loaded += OnSceneLoaded;

    public static string GetCurrentSceneName() => Scenes.ActiveName;

    public static string GetLastSceneName() => lastSceneName;

    public static bool IsCurrentScene(params string[]? sceneNames) => sceneNames?.Contains(GetCurrentSceneName()) == true;

    public static bool IsLastScene(params string[]? sceneNames) => sceneNames?.Contains(lastSceneName) == true;

    private static void OnSceneLoaded(string sceneName)
    {
        (lastSceneName, currentSceneName) = (currentSceneName, sceneName);
        HasComeBack = sceneName != lastSceneName && (sceneName == WayBack || lastSceneName == COMPETITIONENTER_SCENE_NAME);
        WayBack = sceneName switch
        {
            DRESSUP_SCENE_NAME or COMPETITIONENTER_SCENE_NAME or ROOM_SCENE_NAME => sceneName,
            LEVEL_REWARDS_SCENE_NAME or COMPETITION_IN_PROGRESS_SCENE_NAME or COMPETITIONTRENDS_SCENE_NAME => WayBack,

            // Voting may earn her the entry fee.
            VOTE_SCENE_NAME when WayBack != ROOM_SCENE_NAME => WayBack,
            _ => COMPETITIONMAP_SCENE_NAME,
        };
    }
}
