using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>Keeps a returning player waiting until her save has loaded.</summary>
public sealed class SaveDataLoadingCondition : LoadingCondition
{
    public override bool ShouldShow => MultiplayerController.GetPreviousSignInState() != AuthenticationMethod.None;

    protected override void OnFrame() => Satisfied = FileDatabase.Loaded;
}
