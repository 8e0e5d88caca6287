using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed class InternetLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = BackendClient.Current.IsReachable;
}

public sealed class ServerLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = MultiplayerController.FirebaseAvailable();
}

public sealed class AuthenticationLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = MultiplayerController.LogInCompleted;
}

/// <summary>Keeps a returning player waiting until her save has loaded.</summary>
public sealed class SaveDataLoadingCondition : LoadingCondition
{
    public override bool ShouldShow => MultiplayerController.GetPreviousSignInState() != AuthenticationMethod.None;

    protected override void OnFrame() => Satisfied = FileDatabase.Loaded;
}

/// <summary>Holds the start-up while the player is being told of a sign-out or a mishap, or is signing in again.</summary>
public sealed class LoggedOutLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = BaseScene.Instance is { } scene
        && !Announcements.Pending
        && scene.GetActivePopupOfType<LoggedOutPopup>() is null
        && scene.GetActivePopupOfType<SignInOptionsPopup>() is null;
}
