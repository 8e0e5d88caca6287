/*
 * Switches components or nodes at fixed points of the component life cycle. The scene switches
 * listen to Scenes.Loaded from OnWake until OnDestroy, so a disable in between does not end the
 * subscription, and a load of a selected scene sets Enabled on the listed components. The other
 * types act once per life-cycle call.
 */
namespace Vorlique.Game.Ui;

/// <summary>Enables components when one of some scenes has loaded.</summary>
public sealed class EnableOnSceneEnter(IReadOnlyList<Component> behaviours, params IEnumerable<string> scenes)
    : SwitchOnSceneEnter(behaviours, scenes, enable: true);

/// <summary>Disables components when a scene has loaded.</summary>
public sealed class DisableOnSceneEnter(IReadOnlyList<Component> behaviours, string sceneName)
    : SwitchOnSceneEnter(behaviours, [sceneName], enable: false);

public abstract class SwitchOnSceneEnter(IReadOnlyList<Component> behaviours, IEnumerable<string> scenes, bool enable) : Component
{
    private readonly HashSet<string> selectedScenes = [.. scenes];

    public bool IsSceneSelected(string sceneName) => selectedScenes.Contains(sceneName);

    /// <summary>
    /// Adding a scene twice or removing an absent one changes nothing, since this is a set. A
    /// change counts from the next load; nothing is switched here.
    /// </summary>
    public void AddOrRemoveScene(string sceneName, bool add) => _ = add ? selectedScenes.Add(sceneName) : selectedScenes.Remove(sceneName);

    protected override void OnWake() => Scenes.Loaded += OnSceneLoaded;

    protected override void OnDestroy() => Scenes.Loaded -= OnSceneLoaded;

    private void OnSceneLoaded(string sceneName)
    {
        // An unselected scene yields an empty list, so the components keep their state rather than
        // being switched the other way.
        foreach (var behaviour in IsSceneSelected(sceneName) ? behaviours : [])
        {
            behaviour.Enabled = enable;
        }
    }
}

public sealed class DisableOnAwake : Component
{
    protected override void OnWake() => Node.Active = false;
}

public sealed class ActionOnEnable(Action action) : Component
{
    protected override void OnEnable() => action();
}

public sealed class ActionOnDisable(Action action) : Component
{
    protected override void OnDisable() => action();
}

/// <summary>Holds the developers' buttons, which players never see.</summary>
public sealed class DebugMenu : Component
{
    protected override void OnFirstFrame() => Node.Active = false;
}
