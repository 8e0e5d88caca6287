using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Shows a speech bubble while the tutorial stands at one checkpoint.</summary>
public class TutorialHint(TutorialStatus activeOnState, TutorialHintBox? hintBox) : Component
{
    public IReadOnlyList<string> ActiveInScenes { get; init; } = SceneNames.AllSceneNames;

    /// <summary>A node without a size, on which the bubble is centred.</summary>
    public static Node Build(TutorialStatus activeOnState, string message, float arrowPosition) =>
        Kit.Layers(TutorialHintBox.Build(out var box, message, arrowPosition)).Named("Hint").With(new TutorialHint(activeOnState, box));

    protected override void OnWake() => Node.Active = ActiveInScenes.Contains(SceneNames.GetCurrentSceneName());

    protected override void OnEnable() => this.FollowTutorial(OnTutorialStatusChanged);

    protected virtual void OnTutorialStatusChanged(TutorialStatus status)
    {
        if (hintBox is null)
        {
            Log.Warning($"Hint box on object {Node.Name} was null!");
            return;
        }

        hintBox.Node.Active = status == activeOnState;
    }
}
