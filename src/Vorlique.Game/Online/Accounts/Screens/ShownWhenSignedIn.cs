using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>Shows its node only for some sign-in methods, and follows every change of the method.</summary>
public sealed class ShownWhenSignedIn(Func<AuthenticationMethod, bool> shows) : Component
{
    protected override void OnWake()
    {
        this.ListenUntilDestroyed(EventManager.OnAuthenticated, (current, _) => Node.Active = shows(current));
        Node.Active = shows(MultiplayerController.AuthenticatedWith);
    }
}
