namespace Vorlique.Game.Ui;

/// <summary>Disables components when a scene has loaded.</summary>
public sealed class DisableOnSceneEnter(IReadOnlyList<Component> behaviours, string sceneName)
    : SwitchOnSceneEnter(behaviours, [sceneName], enable: false);
