namespace Vorlique.Backend;

/// <summary>Each club's room, which is for its members. It goes with the club.</summary>
internal sealed class ClubChatFeature : Feature
{
    private static readonly RoomKind Rooms =
        new("Chat/{mode}/Guilds/{club}", client => Club.At(client).HasMember(client.UserId), RoomKind.RawMessages);

    public override IEnumerable<Rule> Rules => Rooms.Rules;

    public override IEnumerable<ChildIndex> Indexes => [Rooms.Index];

    public override IEnumerable<TimedJob> Jobs => [Rooms.Pruning];

    public override IEnumerable<Trigger> Triggers => Rooms.Triggers;
}
