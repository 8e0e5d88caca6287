using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>Satisfied while no variant is being chosen. It is never shown, so the start-up does not wait for it.</summary>
public sealed class ABTestLoadingCondition : LoadingCondition
{
    public override bool ShouldShow => false;

    protected override void OnFrame() => Satisfied = !BaseScene.Shows<ChooseABTestPopup>();
}
