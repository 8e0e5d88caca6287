/*
 * Keeps ModeratorRole in step with the role stored under the local player's UID. Initialize
 * subscribes to sign-ins; OnAuthenticated then puts a watch on the role, and each snapshot from it
 * overwrites the property and raises OnModeratorRoleChanged.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>Follows the role that the operators have given the player. Without an account she has none.</summary>
public static class MultiplayerModerator
{
    private static IDisposable? listener;

    public static ModeratorRole ModeratorRole { get; private set; }

    public static bool MayRemoveMessages => ModeratorRole is ModeratorRole.ChatModerator or ModeratorRole.Admin;

    public static void Initialize()
    {
        EventManager.OnAuthenticated.Subscribe(OnAuthenticated);
        // Covers a player who signed in before the subscription was made.
        OnAuthenticated(MultiplayerController.AuthenticatedWith, MultiplayerController.AuthenticatedWith);
    }

    public static void Dispose()
    {
        listener?.Dispose();
        ModeratorRole = ModeratorRole.None;
    }

    public static DatabaseReference GetMultiplayerRolesDatabaseReference() => MultiplayerController
        .GetRootDatabaseReference(DatabaseShard.Default, "Roles")
        .Child(MultiplayerController.LocalUserUID)
        .Child("role");

    private static void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        if (current.IsAccount() && MultiplayerController.LocalUserUID != "")
        {
            // The old watch has to go first, or a former account's role could still overwrite this
            // one's.
            listener?.Dispose();
            listener = GetMultiplayerRolesDatabaseReference().Watch(OnRoleChanged);
        }
    }

    private static void OnRoleChanged(DataSnapshot role)
    {
        // The stored number is cast as it is, so the enum's values must match those in the
        // database.
        ModeratorRole = (ModeratorRole)role.AsInt();
        EventManager.OnModeratorRoleChanged.Raise();
    }
}
