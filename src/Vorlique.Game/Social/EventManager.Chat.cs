/*
 * Tells listeners that the moderator role changed, without any details.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent OnModeratorRoleChanged = new();

    public static void ModeratorRoleChanged() => OnModeratorRoleChanged.Raise();
}
