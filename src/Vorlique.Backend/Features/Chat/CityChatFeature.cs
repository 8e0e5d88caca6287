namespace Vorlique.Backend;

/// <summary>Each city's room, which is open to every player.</summary>
internal sealed class CityChatFeature : Feature
{
    private static readonly RoomKind Rooms = new("Chat/{mode}/Cities/{city}/Chats/EN", KnownPlaces.HaveCity, RoomKind.RawMessages);

    public override IEnumerable<Rule> Rules => [.. Rooms.Rules, new($"{Rooms.Room}/subscriberCount", Read: client => client.IsSignedIn)];

    public override IEnumerable<ChildIndex> Indexes => [Rooms.Index];

    public override IEnumerable<TimedJob> Jobs => [Rooms.Pruning];

    public override IEnumerable<Trigger> Triggers => [.. Rooms.Triggers, Rooms.Counts("Subscribers", "subscriberCount")];
}
