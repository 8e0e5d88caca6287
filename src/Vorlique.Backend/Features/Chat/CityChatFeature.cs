/*
 * Gives each known city a chat room: players write to RawMessages, and the inherited trigger
 * publishes from there.
 */
namespace Vorlique.Backend;

/// <summary>Each city's room, which is open to every player.</summary>
internal sealed class CityChatFeature() : ChatFeature(Room, RawMessages)
{
    private const string Room = "Chat/{mode}/Cities/{city}/Chats/EN";

    public override IEnumerable<Rule> Rules => [.. base.Rules, new($"{Room}/subscriberCount", Read: client => client.IsSignedIn)];

    /// <summary>
    /// Subscribers coming and going update the count, which is removed at zero.
    /// </summary>
    public override IEnumerable<Trigger> Triggers => [.. base.Triggers, Counts("Subscribers", "subscriberCount")];

    protected override bool Admits(Access client) => KnownPlaces.HaveCity(client);
}
