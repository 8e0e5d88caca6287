using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The nodes of one room of any kind, and the local player's presence in it.</summary>
/// <param name="moderated">Messages go to the backend, which publishes them, instead of straight to the readers.</param>
public sealed class ChatRoom(DatabaseReference node, bool moderated)
{
    private const string Messages = "Messages";
    private const string Subscribers = "Subscribers";

    private readonly PresenceEntry subscriber = new(node.Child(Subscribers).Child(MultiplayerController.LocalUserUID));
    private readonly PresenceEntry writer = new(node.Child("Writing").Child(MultiplayerController.LocalUserUID));

    /// <summary>Whether the room's typing count includes the player; null while that is changing.</summary>
    public bool? WasPreviouslyWriting => writer.IsChanging ? null : writer.IsStored;

    public NodePath PlaceOfLocalPlayer { get; } = node.Child(Subscribers).Child(MultiplayerController.LocalUserUID).Path;

    public DatabaseReference GetChatDatabaseReferenceToListen() => node.Child(Messages);

    public DatabaseReference GetChatDatabaseReferenceToSend() => node.Child(moderated ? "RawMessages" : Messages);

    public DatabaseReference GetChatSubscribersListReference() => node.Child(Subscribers);

    public DatabaseReference GetChatCurrentlyWritingCountReference() => node.Child("writingCount");

    public void SetAsSubscribed(bool value)
    {
        if (value != subscriber.IsWanted)
        {
            subscriber.Set(value).Forget();
        }
    }

    public void SetAsWriting(bool value)
    {
        if (value != writer.IsWanted)
        {
            writer.Set(value).Forget();
        }
    }

    /// <summary>Writes the player's entries again, which went with an earlier connection.</summary>
    public void RenewPresence()
    {
        foreach (var entry in new[] { subscriber, writer }.Where(entry => entry.IsWanted))
        {
            entry.Set(true).Forget();
        }
    }
}
