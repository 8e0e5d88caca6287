using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>Shows its node only for some sign-in methods, and follows every change of the method.</summary>
public sealed class ShownWhenSignedIn(Func<AuthenticationMethod, bool> shows) : Component
{
    protected override void OnWake()
    {
        EventManager.OnAuthenticated.Subscribe(OnAuthenticated);
        Node.Active = shows(MultiplayerController.AuthenticatedWith);
    }

    protected override void OnDestroy() => EventManager.OnAuthenticated.Unsubscribe(OnAuthenticated);

    private void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous) => Node.Active = shows(current);
}
