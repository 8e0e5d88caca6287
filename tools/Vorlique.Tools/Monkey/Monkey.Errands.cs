/*
 * Builds the errands the monkey may set out on, each a list of legs that leads through one whole
 * activity. SetOut looks at her ties, draws an errand by weight and puts its legs in the queue
 * that WalkOn works through. Calling an errand method builds its legs at once, so choices made
 * outside a lambda are settled then, while those inside a Then wait until the step is reached. In
 * company the errands feed each other: a copied code, a request or a challenge from one monkey
 * raises the weight of another's answer.
 */
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using static System.FormattableString;

namespace Vorlique.Tools;

// Chance alone seldom brings two players together, so in company the monkey now and then sets out to do something with the others.
internal sealed partial class Monkey
{
    /// <summary>
    /// SetOut sends a monkey in company to the locked doors while her lifetime entries are below
    /// this, and the last step of KnockAtLockedDoors reports the same number, so the two must
    /// agree.
    /// </summary>
    private const int EntriesThatOpenEverything = 20;

    private static readonly string[] Lines = ["Hello there", "Nice look!", "Who wants a duel?", "<b>See you</b> in Paris"];
    private static readonly string[] ClubNames = ["Bananas", "Coco's", "Top Hats"];

    private Leg[] Friends => [Home, Press("#Menu"), Press("#Friends")];

    private Leg[] City => [Home, Then("go to the first city", GoToTheFirstCity), Home];

    private Leg[] Clubs => [Home, Press("#Clubs"), Maybe("Let's go!")];

    /// <summary>
    /// The names come from the first city in the list, wherever she is when the legs are built, so
    /// the errands that use them walk City first. Press is content with any one of them.
    /// </summary>
    private string[] CompetitionsHere =>
        player.Get(() => CityObjectList.All.First().Competitions.Select(competition => $"#{competition.Name}").ToArray());

    private void SetOut()
    {
        // Without ties nothing is drawn, and the queue stays as it was.
        if (player.Get(Ties.Take) is not { } ties)
        {
            return;
        }

        var isAlone = troop.Monkeys.Count == 1;
        // Asked only in company. A lone monkey draws from ErrandsAlone however few competitions
        // she has entered.
        var isLocked = !isAlone && player.Get(() => Statistics.TotalEnteredCompetitionsDuringLifetime()) < EntriesThatOpenEverything;
        var legs = isLocked ? KnockAtLockedDoors : Pick(isAlone ? ErrandsAlone : ErrandsInCompany(ties), each => each.Weight).Legs;
        Diary.Did($"set out to {legs.Method.Name}");
        errand = new(legs());
    }

    /// <summary>
    /// The weights add up to 14.5, which gives the scale for ErrandsInCompany: a waiting request,
    /// at 30, outweighs all of these together.
    /// </summary>
    private (double Weight, Func<Leg[]> Legs)[] ErrandsAlone =>
        [(4, Compete), (2, DressInAHurry), (1, PayAndTryAgain), (4, Fly), (2, OpenADailyBox), (1, FollowAnOffer), (0.5, SeeTheRankings)];

    private (double Weight, Func<Leg[]> Legs)[] ErrandsInCompany(Ties ties)
    {
        // The troop includes herself, so her own id is taken out along with those of her friends.
        var strangers = troop.Monkeys.Select(other => other.player.Get(() => MultiplayerController.LocalUserUID))
            .Except([ties.Id, .. ties.Friends]).ToList();
        var (hasFriends, inClub, leads) = (ties.Friends is not [], ties.Club != "", ties.Moderator == ties.Id);
        // A weight of 0 marks what her ties rule out. Pasting rises from 0.2 to 15 once the
        // clipboard holds the id of a monkey who is not yet a friend, and three applicants give
        // the leader of a club 2 + 2 * 3 = 8.
        return
        [
            .. ErrandsAlone,
            (strangers is [] ? 0.2 : 3, CopyHerCode),
            (strangers.Contains(troop.World.Clipboard.Value!) ? 15 : 0.2, PasteACode),
            (ties.Requests is [] ? 0 : 30, AnswerARequest),
            (hasFriends ? 2 : 0, ChatInPrivate),
            (hasFriends ? 0.5 : 0, Unfriend),
            (hasFriends ? 4 : 0, Challenge),
            (ties.Received is [] ? 0 : 20, AnswerAChallenge),
            (ties.Duels is [] ? 0 : 10, WatchADuel),
            (3, ChatInTheCity),
            (player.Get(() => MultiplayerModerator.MayRemoveMessages) ? 0 : 0.7, BecomeAModerator),
            (inClub ? 0 : 5, JoinAClub),
            (inClub ? 0 : 3, FoundAClub),
            (inClub ? 3 : 0, MeetClubMates),
            (inClub ? 0.7 : 0, LeaveTheClub),
            (inClub ? 0.4 : 0, PlayASeason),
            (leads ? 2 + 2 * ties.Applicants.Length : 0, LeadTheClub),
        ];
    }

    /// <summary>
    /// The locked doors are tried with optional legs, so one that stays shut does not end the
    /// errand. If a required leg fails before the last step, the entries go unreported and SetOut
    /// comes back here while the count is too low.
    /// </summary>
    private Leg[] KnockAtLockedDoors() =>
    [
        .. Friends, Home, Maybe("#Clubs"), Home, Press("#Menu"), Maybe("#Leaderboards"),
        .. City, Maybe("#City Chat"), Home, Maybe("#City Duel"), Home, Maybe("#City Trends"), Home,
        Then("count enough entries", () => player.Do(() => Progress.HaveEntered(EntriesThatOpenEverything))),
    ];

    /// <summary>
    /// OpenAResult is not optional: if four attempts find no row for a result, the rest of the
    /// errand is dropped, collecting included.
    /// </summary>
    private Leg[] Compete() =>
    [
        .. City, Press(CompetitionsHere), Dress, Home, Chance(0.5) ? Then("go elsewhere", GoFarAway) : Then("stay", Linger),
        Then("wait for the result", () => player.Skip(TimeSpan.FromMinutes(Pick([0.5, 5, 30])))),
        Home, new(OpenAResult, Patience: 4), Then("watch", Linger), Once("Next"), Then("watch", Linger), Once("#Collect", "Continue"),
        Maybe(CompetitionsHere), Then("read", () => player.Wait(4)),
    ];

    /// <summary>She is dressed for something else before the first look has arrived.</summary>
    private Leg[] DressInAHurry() =>
    [
        .. City, Press(CompetitionsHere), DressOnASlowLine,
        .. Pick<Leg[]>(
        [
            [Home, Then("leave the game", Restart)],
            [Press(CompetitionsHere), Press("#Dress up"), Press("#Item "), Press("#Item "), Then("dawdle", Linger), Press("#Back")],
        ]),
        Home,
    ];

    /// <summary>The line is dead as she enters, so the fee is paid and the entry is not made.</summary>
    private Leg[] PayAndTryAgain() =>
    [
        .. City, Press(CompetitionsHere), DressOnADeadLine, Then("wait", Linger), Then("be connected again", Calm),
        Press("#Enter"), Then("read the fee", Linger), Press("#Submit"), Home,
    ];

    private Leg[] TakeTheFreeItem => [Press("#Shop"), Press("#Sale"), Press("#Free offer"), Press("#Close")];

    /// <summary>
    /// Two separate draws may restart the game, one before the claim and one between the opened
    /// envelopes and the next pick, so both, either or neither can be interrupted.
    /// </summary>
    private Leg[] OpenADailyBox() =>
    [
        Home, Then("return after days", ReturnAfterDays), Maybe("Repair streak"), LeaveOrStay(),
        Press("#Claim"), new(OpenEnvelopes, Patience: 15), LeaveOrStay(), Press("#Envelope"), Home,
    ];

    private void ReturnAfterDays()
    {
        player.Skip(TimeSpan.FromDays(Pick([1, 2])));
        // The witness forgets the map before the player is put on it anew, the same order as in
        // GoTo and LookAt.
        player.Do(Witness.ForgetTheMap);
        player.OpenMap();
    }

    private Leg[] FollowAnOffer() => [Home, new(OpenAnOffer, Patience: 4)];

    private Leg LeaveOrStay() => Chance(0.4) ? Then("leave the game", Restart) : Then("stay", Linger);

    private Leg[] Fly()
    {
        var away = Chance(0.5) ? Vote : [Press("#Menu"), Press("#My Room"), Maybe("#Cart", "#Filter"), Then("fly", WaitForTheArrival)];
        // Without a city to fly to, the flight is left out and she goes straight on to the voting
        // or her room. The space and quote after the name make it end there, so Paris does not fit
        // a target called Paris Nord.
        return player.Get(FarthestCity) is { } city
            ? [Home, Then($"look at {city}", () => LookAt(city)), Press($"#{city} \""), Press("#Travel"), .. away]
            : [Home, .. away];
    }

    private Leg[] Vote =>
    [
        Press("#SkipWithVoting", "#Vote"), Press("Start voting"), new(VoteToTheEnd, Patience: 40),
        Chance(0.5) ? Then("leave the game", Restart) : Once("Continue"), Home, Then("wait", () => player.Wait(7)),
        Then("minimise the game", watchdog.CheckReminders),
    ];

    private Leg[] CopyHerCode() => [.. Friends, Maybe("#Your Code"), Press("#Copy")];

    /// <summary>
    /// Relies on another monkey's CopyHerCode having filled the clipboard. ErrandsInCompany checks
    /// this only through the weight, so she can also come here without a fitting code.
    /// </summary>
    private Leg[] PasteACode() =>
    [
        .. Friends, Press("#Code"), Then("paste", player.Paste), Press("#Search"), Press("#Add"), Press("#Confirm"),
    ];

    /// <summary>
    /// The answer is drawn once for the leg, so each attempt looks for the same button.
    /// </summary>
    private Leg[] AnswerARequest() => [.. Friends, Press("#Requests"), Press(Chance(0.85) ? "#Accept" : "#Decline")];

    private Leg[] ChatInPrivate() => [.. Friends, Press("#Chat"), Maybe("#Write a message"), Write(Pick(Lines))];

    private Leg[] Unfriend() => [.. Friends, Press("#Unfriend"), Press("#Confirm")];

    private Leg[] Challenge() =>
    [
        .. City, Press("#City Duel"), Press(CompetitionsHere), Press("#Challenge \"", "#Accept"), DressForAFriend,
        Maybe("#OK", "Start the duel"),
    ];

    private Leg[] AnswerAChallenge() =>
    [
        .. City, Press("#Menu"), Press("#Challenges"),
        .. Chance(0.8) ? [Press("#Accept"), DressForAFriend, Press("Start the duel")] : new[] { Press("#Decline"), Maybe("Yes") },
    ];

    /// <summary>
    /// At 0 minutes she looks for the duel at once. OpenADuel then has four attempts to find its
    /// row before the errand ends.
    /// </summary>
    private Leg[] WatchADuel() =>
    [
        Home, Then("wait for the duel", () => player.Skip(TimeSpan.FromMinutes(Pick([0, 2, 30])))),
        Home, new(OpenADuel, Patience: 4), Then("watch", Linger), Maybe("Next"), Then("watch", Linger), Maybe("#Collect", "Continue"),
    ];

    private Leg[] ChatInTheCity() =>
    [
        .. City, Press("#City Chat"), Maybe("#Write a message"), Write(Pick(Lines)), Maybe("#Remove message"), Press("#Face of"),
        .. Pick<Leg[]>(
        [
            [Press("#Add friend", "#Accept")],
            [Press("#Report"), Press("#Bubble"), Press("Spam")],
            [Press("#Ban", "\"Unblock"), Maybe("Spam")],
            [Press("#Block"), Maybe("\"Unblock")],
        ]),
    ];

    /// <summary>
    /// Appoint does nothing for a guest, so a monkey without an account registers first. Whether
    /// she has one is asked as the legs are built.
    /// </summary>
    private Leg[] BecomeAModerator() =>
    [
        .. player.Get(() => MultiplayerController.AuthenticatedWith.IsAccount()) ? [] : Register(),
        Home, Then("be appointed", Appoint), .. ChatInTheCity(),
    ];

    /// <summary>
    /// Seed and taps make up the name: seed 7 with 120 taps gives monkey7x120, and a registration
    /// after more taps gets another name.
    /// </summary>
    private Leg[] Register() =>
    [
        Home, Then("register", OpenSignIn), Press("Continue"), Write(Invariant($"monkey{seed}x{Taps}")),
        Then("type the password", () => player.Type(Words[0])), Press("#Register"),
    ];

    /// <summary>
    /// Grants the role by writing to the backend, not through a screen.
    /// </summary>
    private void Appoint()
    {
        if (AccountId is { } uid)
        {
            Store($"Default/Roles/{uid}/role", "1");
        }
    }

    private Leg[] SeeTheRankings() => Chance(0.5)
        ? [Home, Press("#Menu"), Press("#Leaderboards"), Press(" cover")]
        : [.. City, Press("#City Trends"), Press(CompetitionsHere)];

    private Leg[] JoinAClub()
    {
        var mates = troop.Monkeys.Select(other => other.player.Get(() => GuildsLoader.playerGuildName)).Where(club => club != "").ToList();
        var club = mates is not [] && Chance(0.8) ? Pick(mates) : "";
        // With no mate's club chosen the name is empty, and what remains of the text fits any
        // target that starts a club's label. Lines[..3] keeps the line with markup out of the
        // request.
        return [.. Clubs, Press($"#Club \"{club}"), Press("Ask to join"), Write(Pick(Lines[..3])), Press("Send request")];
    }

    /// <summary>
    /// Ledger.Give notes the new balance before it adds the fee, so the gift is not taken for a
    /// change that no screen explains.
    /// </summary>
    private Leg[] FoundAClub() =>
    [
        .. Clubs, Then("be given the fee", () => player.Do(() => Ledger.Give(BucksSystem.Wallet, ClubTable.Instance.CreateGuildCost))),
        Press("Create a club"), Write(Pick(ClubNames)), Press("#Description"), Write(Lines[0]), Press("#Create \"Create\""),
    ];

    private Leg[] MeetClubMates() => Chance(0.5)
        ? [.. Clubs, Press("Club chat"), Maybe("#Write a message"), Write(Pick(Lines))]
        : [.. Clubs, Press("#Profile", "#Write"), Maybe("#Add friend")];

    private Leg[] LeaveTheClub() =>
        [.. Clubs, Press("#Club menu"), Press("Leave club", "Disband club"), Press("Yes", "#Disband \"Disband")];

    /// <summary>
    /// One of four tasks is drawn. In the two that accept requests only the first Accept is
    /// required, so a short list of applicants does not end the errand.
    /// </summary>
    private Leg[] LeadTheClub() =>
    [
        .. Clubs, .. ChooseAChallenge(),
        .. Pick<Leg[]>(
        [
            [Press("#Requests"), Press("#Accept"), Maybe("#Accept"), Maybe("#Accept"), Maybe("#Accept", "#Decline")],
            [Press("#Requests"), Press("#Accept"), Maybe("#Accept"), Maybe("#Accept"), Maybe("#Accept"), Maybe("#Accept")],
            [Press("#Edit description"), Write(Pick(Lines)), Press("#Save")],
            [Press("#Kick"), Press("#Kick \"")],
        ]),
    ];

    /// <summary>
    /// Each gets a single attempt, so where there is nothing to choose the errand loses two turns
    /// and goes on.
    /// </summary>
    private Leg[] ChooseAChallenge() => [Once("#Choose a challenge"), Once("Easy", "Normal")];

    /// <summary>The stars that the chests take are weeks of results, so those are reported without being played.</summary>
    private Leg[] PlayASeason() =>
    [
        .. Clubs,
        .. Enumerable.Range(0, 9).SelectMany(week => (Leg[])
        [
            .. ChooseAChallenge(), Then("collect a week's stars", troop.CollectStars), Through, Once("#Chest"), Through,
            Then("skip a week", () => player.Skip(TimeSpan.FromDays(7))),
        ]),
        Through, Press("#Chest 6", "#Chest 3"), Through,
    ];

    /// <summary>
    /// The tally begins anew even for a monkey without a club, but only a member collects. Null
    /// ties fail the pattern too.
    /// </summary>
    public void CollectStars()
    {
        tally.BeginAnew();
        if (player.Get(Ties.Take) is { Club: not "" })
        {
            player.Collect(60);
        }
    }
}
