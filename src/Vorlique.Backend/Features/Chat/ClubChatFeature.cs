namespace Vorlique.Backend;

/// <summary>Each club's room, which is for its members. It goes with the club.</summary>
internal sealed class ClubChatFeature() : ChatFeature("Chat/{mode}/Guilds/{club}", RawMessages)
{
    protected override bool Admits(Access client) => Club.At(client).HasMember(client.UserId);
}
