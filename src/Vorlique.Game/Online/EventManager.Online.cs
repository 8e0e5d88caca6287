/*
 * Gathers the events of the online session, the accounts and guild membership, each with a method
 * that raises it. Code that reports a change calls the method and needs to know none of the
 * listeners.
 */
using Vorlique.Game.Online;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    /// <summary>
    /// This event and the next are marked to survive a reset; those below are not, so their
    /// listeners have to subscribe anew after one.
    /// </summary>
    public static readonly GameEvent OnMultiplayerSettingsUpdated = new(survivesReset: true);
    public static readonly GameEvent<bool> OnMultiplayerStatusChanged = new(survivesReset: true);

    /// <summary>The sign-in method has changed: the current one, then the one before it, which may be of an earlier run.</summary>
    public static readonly GameEvent<AuthenticationMethod, AuthenticationMethod> OnAuthenticated = new();
    public static readonly GameEvent<BarebonesPlayerProfile> OnBarebonesPlayerProfileUpdated = new();
    public static readonly GameEvent<string> OnPlayerGuildLoaded = new();
    public static readonly GameEvent<bool> OnPlayerGuildRequestSent = new();
    public static readonly GameEvent OnMemberRequestResponded = new();

    public static void MultiplayerSettingsUpdated() => OnMultiplayerSettingsUpdated.Raise();

    public static void MultiplayerStatusChanged(bool value) => OnMultiplayerStatusChanged.Raise(value);

    /// <summary>
    /// Both arguments have the same type, so the compiler accepts them swapped; SignInOptionsPopup
    /// would then close on a sign-out instead of a sign-in.
    /// </summary>
    public static void Authenticated(AuthenticationMethod current, AuthenticationMethod previous) =>
        OnAuthenticated.Raise(current, previous);

    public static void BarebonesPlayerProfileUpdated(BarebonesPlayerProfile barebonesProfile) =>
        OnBarebonesPlayerProfileUpdated.Raise(barebonesProfile);

    public static void PlayerGuildLoaded(string guildName) => OnPlayerGuildLoaded.Raise(guildName);

    public static void PlayerGuildRequestSent(bool sent) => OnPlayerGuildRequestSent.Raise(sent);

    public static void MemberRequestResponded() => OnMemberRequestResponded.Raise();
}
