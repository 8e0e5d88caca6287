namespace Vorlique.Game.Ui;

/// <summary>Enables components when one of some scenes has loaded.</summary>
public sealed class EnableOnSceneEnter(IReadOnlyList<Component> behaviours, params IEnumerable<string> scenes)
    : SwitchOnSceneEnter(behaviours, scenes, enable: true);
