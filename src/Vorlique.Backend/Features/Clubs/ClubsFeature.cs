/*
 * Checks what players ask of a club and hands accepted requests to Roster, which changes the
 * member list, the club's row and the profiles together. A request arrives as a write to one node:
 * a rule decides on it, then the trigger on the same path acts. An application waits in the club
 * until the moderator's response admits her or drops it. The guildName in a player's profile says
 * which club she is in, and while it is set she can neither found nor apply.
 */
namespace Vorlique.Backend;

/// <summary>Founding, joining, running and leaving a club. A player writes a command leaf; a function carries it out.</summary>
internal sealed class ClubsFeature : Feature
{
    public const string Clubs = "Guilds/{mode}/Guilds/{club}";

    private const string List = "Guilds/{mode}/GuildList";
    private const string Profile = "Default/{mode}/Players/{uid}/profile/basic";
    /// <summary>
    /// Serves twice: as the burst in the pace of applying, and as the number of clubs that Applies
    /// lets a player have requests with at once.
    /// </summary>
    private const int MaxRequestsPerPlayer = 30;

    public override IEnumerable<Rule> Rules =>
    [
        new(Clubs, Listen: client => client.IsSignedIn),
        new($"{Clubs}/core", Write: Founds) { Pace = new(10, 0.05) },
        new($"{Clubs}/changeDescription", Write: client => Leads(client) && client.After.IsShown(Limits.ClubDescriptionLength))
        {
            Pace = new(10, 0.2),
        },
        new($"{Clubs}/command", Write: client => Leads(client) && client.After.Integer == 0),
        new($"{Clubs}/refresh", Write: client => client.IsServerTime && Club.At(client).HasMember(client.UserId)) { Pace = new(10, 0.2) },
        new($"{Clubs}/members/{{uid}}/command", Write: Dismisses),
        new($"{Clubs}/memberRequests/{{uid}}/response", Write: Responds),
        new("Guilds/{mode}/JoinMessages/{club}", Listen: client => Club.At(client).HasMember(client.UserId)),
        new(List, Read: client => client.IsSignedIn)
        {
            Selections = [new(StartAt: "", Limit: Limits.ClubsRead), new("timestamp", Limit: Limits.ClubsRead, FromEnd: true)],
        },
        new($"{List}/{{club}}/timestamp", Write: client => Leads(client) && client.IsServerTime),
        new("Default/{mode}/Players/{uid}/formerClub", Read: client => client.IsOwner),
        new($"{Profile}/guildRequests/{{club}}", Write: Applies) { Pace = new(MaxRequestsPerPlayer, 0.01), End = End.AtOnce },
    ];

    public override IEnumerable<ChildIndex> Indexes => [new(List, "timestamp")];

    public override IEnumerable<Trigger> Triggers =>
    [
        new($"{Clubs}/core", Found),
        Trigger.Command($"{Clubs}/changeDescription", (text, database) => database.Write(text.Path.Parent.Child("core/description"), text.After)),
        Trigger.Command($"{Clubs}/command", (command, database) => RosterAt(command, database).Disband()),
        Trigger.Command($"{Clubs}/refresh", (stamp, database) => RosterAt(stamp, database).UpdateListRow()),
        Trigger.Command($"{Clubs}/members/{{uid}}/command", (command, database) => RosterAt(command, database).Dismiss(command["uid"])),
        Trigger.Command($"{Clubs}/memberRequests/{{uid}}/response", Answer),
        Trigger.Command($"{Profile}/guildRequests/{{club}}", (message, database) =>
            RosterAt(message, database).AddRequest(message["uid"], message.After)),
        new($"{Profile}/barebones/{{field}}", MirrorFace),
    ];

    /// <summary>
    /// Each action builds its Roster on the database it is handed, not on the reader that listed
    /// the clubs, because dropping a request writes.
    /// </summary>
    public override IEnumerable<Action<IDatabase>> Ties(IDatabaseReader database, string mode, string userId) =>
        from club in database.Keys(Roster.Applications(mode, userId))
        select new Action<IDatabase>(trees => new Roster(trees, Club.Named(trees, mode, club)).DropRequest(userId));

    /// <summary>Features forget in the order of their names, so her profile still says which club she is in.</summary>
    public override void Forget(IDatabase database, string mode, string userId)
    {
        Roster.DropRequestsOf(database, mode, userId);
        if (Club.Of(database, mode, userId) is { } club)
        {
            var roster = new Roster(database, club);
            // Dismiss leaves these rows when the club lives on, because a cap outlives membership,
            // so they are erased here.
            roster.EraseProgressOf(userId);
            roster.Dismiss(userId);
        }
    }

    private static bool Leads(Access client) => Club.At(client).IsLedBy(client.UserId);

    /// <summary>
    /// Goes by guildName in the profile, not by the member list, and is false for a client without
    /// an id.
    /// </summary>
    private static bool IsClubless(Access client) =>
        client.UserId is { } userId && Club.Of(client.Database, client["mode"], userId) is null;

    /// <summary>
    /// Before must not exist, so nobody founds over a name in use. IsClubless also rules out a
    /// missing user id, which a missing moderator would otherwise equal.
    /// </summary>
    private static bool Founds(WriteAccess client) =>
        IsClubless(client)
        && !client.Before.Exists
        && Shapes.IsShown(client["club"])
        && client.After.HasOnly("description", "moderator")
        && client.After["description"].IsShown(Limits.ClubDescriptionLength)
        && client.After["moderator"].Text == client.UserId;

    /// <summary>A member may leave as she is kicked, and a request go as it is declined. That is no error for the second to ask.</summary>
    private static bool Dismisses(WriteAccess client) => (client.IsOwner || Leads(client)) && client.After.Integer == 0;

    /// <summary>
    /// The switch binds tighter than &amp;&amp;, so either answer needs Leads. Accepting also needs
    /// the request, the parent of the response, so a moderator cannot pull in a player who has not
    /// asked.
    /// </summary>
    private static bool Responds(WriteAccess client) => Leads(client) && client.After.Integer switch
    {
        ClubAnswers.Refuse => true,
        ClubAnswers.Accept => client.Database.Exists(client.Path.Parent) && Club.At(client).Members.Count < Limits.ClubMembers,
        _ => false,
    };

    /// <summary>A request that is already there may be worded again, however many others there are.</summary>
    private static bool Applies(WriteAccess client) =>
        client.IsOwner
        && client.After.IsShown(Limits.ClubRequestLength)
        && IsClubless(client)
        && Club.At(client) is { Exists: true } club
        && club.Applicants.Count(applicant => applicant != client.UserId) < Limits.ClubMembers
        && client.Database.Keys(Roster.Applications(club.Mode, client["uid"])).Count(name => name != club.Name) < MaxRequestsPerPlayer;

    private static Roster RosterAt(Change change, IDatabase database) => new(database, Club.At(database, change));

    private static void Found(Change core, IDatabase database)
    {
        // A new description or moderator is written below core too. Without the check on Before,
        // such a change could found the club again, resetting its difficulty and the moderator's
        // joining time.
        if (!core.Before.Exists && core.After["moderator"].Text is { } founder)
        {
            RosterAt(core, database).Found(founder);
        }
    }

    /// <summary>The house players' answers pass no rule, so the club's size is checked here as well.</summary>
    private static void Answer(Change response, IDatabase database)
    {
        var (club, applicant) = (Club.At(database, response), response["uid"]);
        var roster = new Roster(database, club);
        // Comes before the checks, so the request ends even when the club is full or she has
        // joined another. Admit reads her face from the profile and needs nothing of the request.
        roster.DropRequest(applicant);
        if (response.After.Integer == ClubAnswers.Accept
            && club.Members.Count < Limits.ClubMembers
            && Club.Of(database, club.Mode, applicant) is null)
        {
            roster.Admit(applicant);
        }
    }

    private static void MirrorFace(Change field, IDatabase database)
    {
        var userId = field["uid"];
        // Members are the keys under the club's members node, so without HasMember a single copied
        // field would add a member. A removed field leaves its last copy in place.
        if (field.After.Exists && Club.Of(database, field["mode"], userId) is { } club && club.HasMember(userId))
        {
            database.Write(club.Member(userId).Child(field["field"]), field.After);
            // The list row shows the moderator's iconID, which the copy may just have changed, so
            // this has to follow it.
            new Roster(database, club).UpdateListRow();
        }
    }
}
