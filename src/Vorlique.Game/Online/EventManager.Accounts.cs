using Vorlique.Game.Online;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    /// <summary>The sign-in method has changed: the current one, then the one before it, which may be of an earlier run.</summary>
    public static readonly GameEvent<AuthenticationMethod, AuthenticationMethod> OnAuthenticated = new();
    public static readonly GameEvent<BarebonesPlayerProfile> OnBarebonesPlayerProfileUpdated = new();

    public static void Authenticated(AuthenticationMethod current, AuthenticationMethod previous) =>
        OnAuthenticated.Raise(current, previous);

    public static void BarebonesPlayerProfileUpdated(BarebonesPlayerProfile barebonesProfile) =>
        OnBarebonesPlayerProfileUpdated.Raise(barebonesProfile);
}
