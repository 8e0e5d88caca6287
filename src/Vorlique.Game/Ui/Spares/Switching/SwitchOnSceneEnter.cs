/*
 * Sets Enabled on the given components to one fixed value when a selected scene loads, and leaves
 * them alone for other scenes.
 */
namespace Vorlique.Game.Ui;

public abstract class SwitchOnSceneEnter(IReadOnlyList<Component> behaviours, IEnumerable<string> scenes, bool enable) : Component
{
    private readonly HashSet<string> selectedScenes = [.. scenes];

    public bool IsSceneSelected(string sceneName) => selectedScenes.Contains(sceneName);

    public void AddOrRemoveScene(string sceneName, bool add) => _ = add ? selectedScenes.Add(sceneName) : selectedScenes.Remove(sceneName);

    protected override void OnWake() => Scenes.Loaded += OnSceneLoaded;

    /// <summary>
    /// Without this the event would go on calling the component after its destruction.
    /// </summary>
    protected override void OnDestroy() => Scenes.Loaded -= OnSceneLoaded;

    private void OnSceneLoaded(string sceneName)
    {
        foreach (var behaviour in IsSceneSelected(sceneName) ? behaviours : [])
        {
            behaviour.Enabled = enable;
        }
    }
}
