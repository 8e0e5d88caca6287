namespace Vorlique.Game.Core;

/// <summary>The only way to change scene. A request made while a change runs is dropped.</summary>
public sealed class Transition : Component
{
    private const float HalfDuration = 0.2f;
    private const int SortingOrder = 5;

    private Transition()
    {
    }

    public static bool InTransition { get; private set; }

    /// <summary>A scene change or the loading overlay is under way, so the player's taps are to be ignored.</summary>
    public static bool IsBusy => InTransition || LoadingPopup.IsWanted;

    /// <summary>Changes scene behind a black fade.</summary>
    public static void LoadScene(string sceneName) => LoadScene(sceneName, Color.Black);

    public static void LoadScene(string sceneName, Color fadeColor)
    {
        if (Begin(sceneName))
        {
            var cover = new Node("TransitionCanvas").With(new Box(fadeColor) { BlocksPointer = true });
            var transition = Stage.Keep(cover, SortingOrder).Add(new Transition());
            transition.Run(transition.FadeThrough(sceneName));
        }
    }

    public static void LoadSceneInstantly(string sceneName)
    {
        if (Begin(sceneName))
        {
            Log.Guard(EventManager.LastFrameBeforeNewScene);
            Log.Guard(Scenes.Load, sceneName);
            InTransition = false;
        }
    }

    // The steps of a change are guarded: one failing listener must not leave the game unable to change scene again.
    private static bool Begin(string sceneName)
    {
        // What an ended session still had on its way must not take the player out of the scene in which the next one loads her save.
        var isLoading = SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME) && !FileDatabase.Loaded;
        if (InTransition || (isLoading && sceneName != SceneNames.LOADING_SCENE_NAME))
        {
            return false;
        }

        InTransition = true;
        Log.Guard(EventManager.BeginLoadScene, sceneName);
        return true;
    }

    private IEnumerable<Wait> FadeThrough(string sceneName)
    {
        foreach (var step in Fade(0, 1))
        {
            yield return step;
        }

        Log.Guard(EventManager.LastFrameBeforeNewScene);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        Log.Guard(Scenes.Load, sceneName);
        foreach (var step in Fade(1, 0))
        {
            yield return step;
        }

        InTransition = false;
        Node.Destroy();
    }

    private IEnumerable<Wait> Fade(float from, float to)
    {
        for (var time = 0f; time < HalfDuration;)
        {
            time += Clock.Delta;
            Node.Opacity = Maths.Lerp(from, to, time / HalfDuration);
            yield return Wait.EndOfFrame;
        }
    }
}
