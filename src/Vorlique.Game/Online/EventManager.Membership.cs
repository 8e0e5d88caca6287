/*
 * Adds the guild events to the hub, each with a method that raises it, so that whoever reports a
 * change needs no reference to the listeners.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string> OnPlayerGuildLoaded = new();
    public static readonly GameEvent<bool> OnPlayerGuildRequestSent = new();
    public static readonly GameEvent OnMemberRequestResponded = new();

    public static void PlayerGuildLoaded(string guildName) => OnPlayerGuildLoaded.Raise(guildName);

    public static void PlayerGuildRequestSent(bool sent) => OnPlayerGuildRequestSent.Raise(sent);

    public static void MemberRequestResponded() => OnMemberRequestResponded.Raise();
}
