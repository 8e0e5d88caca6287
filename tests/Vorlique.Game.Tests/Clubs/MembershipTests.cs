/*
 * Plays out club membership from both sides: applying, being accepted, declined or kicked,
 * leaving, disbanding, and what the screens show when the connection drops at an awkward moment.
 * Ana founds Velvet first and is its moderator; others join through her World, so they share its
 * backend and its passing weeks. A step is taken in one player's game and its effect is then
 * awaited in another's with Sees or Until. GoOffline, SetLag and TapUnheard shape the failures,
 * and an empty Popups list shows that no error or overlay was left standing.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class MembershipTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for every test and every data row, so no club or member carries
    /// over from one to the next.
    /// </summary>
    private readonly Player ana = Player.Start().Called("Ana").Found("Velvet").InClubs();

    public void Dispose() => ana.Dispose();

    [Fact]
    public void SheAppliesIsAcceptedSeesANewDescriptionAndIsKicked()
    {
        var bea = ana.World.Join().Called("Bea").InClubs();
        bea.Tap("Velvet");
        bea.Tap("Ask to join");
        // The tags must show up exactly as typed instead of styling the text. The description
        // below is tried in the same way.
        bea.Write("Message", "<b>Hello</b>");
        bea.Press(Key.Enter);
        bea.Sees("Request sent");

        ana.Tap("Requests");
        ana.Sees("<b>Hello</b>");
        ana.Tap("#Accept");
        bea.Sees("Bea (You)");
        ana.Sees("2/30 members");
        Assert.False(bea.CanSee("#Edit description") || bea.CanSee("#Kick"));

        ana.Tap("#Edit description");
        ana.Write("Description", "Only <i>silk</i>");
        ana.Press(Key.Enter);
        bea.Sees("Only <i>silk</i>");

        // Bea has her menu open when the kick arrives, and must get from there to the list without
        // a tap of her own.
        bea.Tap("#Club menu");
        ana.ScrollTo("#Kick");
        ana.Tap("#Kick");
        ana.Sees("Are you sure you want to kick Bea from the club?");
        ana.Tap("Kick");
        bea.IsOnTheListWithoutAClub();
        ana.DoesNotSee("Bea");
    }

    /// <summary>
    /// Both ways out must leave Bea the same: moderator of a club of one, which she can tell by the
    /// edit button.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhenTheModeratorGoesTheOtherTakesOver(bool deletesHerAccount)
    {
        var bea = ana.World.Join().Called("Bea").JoinClubOf(ana).InClubs();
        if (deletesHerAccount)
        {
            ana.Await(MultiplayerController.DeleteAccount);
            Assert.Null(ana.Club);
        }
        else
        {
            ana.FromClubMenu("Leave club", "Yes, I'm Sure");
            ana.IsOnTheListWithoutAClub();
        }

        bea.Sees("#Edit description");
        bea.Sees("1/30 members");
    }

    [Fact]
    public void DisbandingEndsOnTheListForEveryone()
    {
        var bea = ana.World.Join().JoinClubOf(ana).InClubs();
        ana.FromClubMenu("Disband club", "#Disband");

        foreach (var player in (Player[])[ana, bea])
        {
            player.IsOnTheListWithoutAClub();
            player.Sees("No clubs here");
        }
    }

    [Theory]
    [InlineData("Leave club", "Yes, I'm Sure", "Failed to remove Member")]
    [InlineData("Disband club", "#Disband", "Failed to disband Guild")]
    public void AWayOutThatFailsLeavesHerAMemberWhoStillHearsOfChanges(string command, string confirmation, string failure)
    {
        ana.WithClubmates(1).GoOffline();
        ana.FromClubMenu(command, confirmation);
        // The failure has to be reported within six seconds. Once she has closed it, she must
        // still be a member, with nothing else in her way.
        ana.Sees(failure, seconds: 6);
        ana.Tap("OK", thenWait: 1);
        Assert.Equal("Velvet", ana.Club);
        Assert.Empty(ana.Popups);

        ana.GoOnline();
        // Ana and two others make 3, so the argument is the number of clubmates altogether, not an
        // addition to the one staged earlier. Seeing the new count proves that her game listens to
        // the club again.
        ana.WithClubmates(2).Sees("3/30 members", seconds: 60);
    }

    /// <summary>
    /// The last entry of taps is the command whose answer gets lost; those before it only lead
    /// there. From two members and one applicant, accepting must show 3/30 and declining must leave
    /// 2/30.
    /// </summary>
    [Theory]
    [InlineData("Create a club", "#Club menu", "Leave club", "Yes, I'm Sure")]
    [InlineData("Create a club", "#Club menu", "Disband club", "#Disband")]
    [InlineData("3/30 members", "Requests", "#Accept")]
    [InlineData("2/30 members", "Requests", "#Decline")]
    [InlineData("Fine words", "#Edit description", "Save")]
    public void ACommandIsNoFailureWhenOnlyItsAnswerIsLost(string outcome, params string[] taps)
    {
        ana.WithClubmates(1).WithApplicants(1);
        Array.ForEach(taps[..^1], target => ana.Tap(target));
        // Only this row needs typing, and its outcome serves both as the text entered and as the
        // text expected.
        if (taps[^1] == "Save")
        {
            ana.Write("Description", outcome);
        }

        ana.TapUnheard(taps[^1]);

        ana.Sees(outcome);
        Assert.Empty(ana.Popups);
    }

    [Theory]
    [InlineData("Leave club", "Yes, I'm Sure")]
    [InlineData("Disband club", "#Disband")]
    public void AFailureThatWasNoneIsTakenBackAsSheHearsThatSheIsOut(string command, string confirmation)
    {
        ana.WithClubmates(1).FromClubMenu(command);
        // The menu command only brings up the question; the confirmation is what goes out unheard.
        // With the outage stretched to 15, a failure may already be on screen when the news
        // arrives, and it must not keep her from the list.
        ana.TapUnheard(confirmation, outage: 15);

        ana.IsOnTheListWithoutAClub();
    }

    [Fact]
    public void ARequestToJoinIsNoFailureWhenOnlyItsAnswerIsLost()
    {
        var bea = ana.World.Join().InClubs();
        bea.Tap("Velvet");
        bea.Tap("Ask to join");
        bea.TapUnheard("Send request");

        bea.Sees("Request sent");
        Assert.Empty(bea.Popups);
    }

    [Theory]
    [InlineData("#Accept")]
    [InlineData("#Decline")]
    public void ADoubleClickAnswersOneApplicant(string answer)
    {
        ana.WithApplicants(3);
        ana.Tap("Requests");
        // The place is looked up once, before the first tap. Looking again could find the next
        // applicant's button, or none, and the second tap would no longer land where a double
        // click does.
        var place = ana.Locate(answer);
        ana.Tap(place.X, place.Y, thenWait: 0.1);
        ana.Tap(place.X, place.Y);

        // Three applicants less one: the second tap, 0.1 seconds later, must not answer whoever
        // moved up.
        Assert.Equal(2, ana.Get(() => GuildsLoader.playerGuild!.memberRequests.Count));
    }

    [Fact]
    public void AnAnswerOrADifficultyThatFailsIsTakenBack()
    {
        ana.WithApplicants(1).GoOffline();
        ana.Tap("Requests");
        ana.Tap("#Accept");
        ana.Sees("Failed to add new member", seconds: 60);
        ana.Tap("OK");
        // Both halves of the acceptance are undone: Ana is alone in the club again and the
        // applicant is back among the requests.
        ana.Sees("1/30 members");
        ana.Sees("Requests");

        ana.Do(() => GuildsLoader.playerGuild!.ChallengeDifficultySelected(Guild.ChallengeDifficulty.easy));
        ana.Sees("Failed to select challenge difficulty", seconds: 60);
        // A null club fails this pattern too, so it checks that the club is still there, without a
        // difficulty and without a challenge begun for it.
        Assert.True(ana.Get(() => GuildsLoader.playerGuild is { challengeDifficulty: 0, currentSeasonChallenges: [] }));
    }

    [Fact]
    public void AMembersRunningGameKeepsLastWeeksStarsAndCountsHerFirstOfTheNewWeek()
    {
        var bea = ana.World.Join().JoinClubOf(ana);
        // The second week gets fewer stars than the first, so a total carried over would show as
        // 6, and a value left standing as 4, where 2 is expected.
        foreach (var stars in (int[])[4, 2])
        {
            ana.Do(() => GuildsLoader.playerGuild!.ChallengeDifficultySelected(Guild.ChallengeDifficulty.easy));
            // Written straight to the backend under Bea's own id. The challenge id is asked for in
            // each pass, because the path has to belong to the week that is running then.
            bea.Await(() => GuildsLoader.databaseChallengeReference
                .Child($"{GuildCompetitionAndChallegeInfo.GetChallengeID()}/Velvet/{MultiplayerController.LocalUserUID}/AddStars")
                .SetAsync(stars));
            bea.Until(() => GuildsLoader.playerGuild!.GetPlayer()!.challengeProgress.starsCollected == stars);
            // The extra hour carries the clock clearly past the end of the week.
            ana.Skip(TimeSpan.FromDays(7) + TimeSpan.FromHours(1));
            // Both games must have closed the week before the next difficulty is chosen, or the
            // new stars could be counted towards the old one.
            bea.Until(() => GuildsLoader.playerGuild!.RunningChallenge is null);
            ana.Until(() => GuildsLoader.playerGuild!.RunningChallenge is null);
        }

        Assert.Equal([4, 2], bea.Get(() => GuildsLoader.playerGuild!.currentSeasonChallenges.Select(week => week.gotStars).ToList()));
    }

    [Fact]
    public void WhatSheWroteToJoinOrToDescribeHerClubStaysUntilItIsSent()
    {
        var bea = ana.World.Join().InClubs();
        bea.Tap("Velvet");
        bea.Tap("Ask to join");
        bea.Write("Message", "Hello");
        FailsAtFirst(bea, "Send request", "Failed to add new Member request");
        bea.Sees("Request sent");

        ana.Tap("#Edit description");
        ana.Write("Description", "Only silk");
        FailsAtFirst(ana, "Save", "Failed to change description");
        ana.Sees("Only silk");
        // The backend hands back JSON, hence the quotes within the string.
        Assert.Equal("\"Hello\"", ana.Stored($"Guilds/live/JoinMessages/Velvet/{bea.Uid}"));

        // Presses the same button twice, offline and then online, without typing anything in
        // between. The second press can only send the right text if the failure left the field as
        // it was.
        static void FailsAtFirst(Player player, string button, string failure)
        {
            player.GoOffline();
            player.Tap(button);
            player.Sees(failure, seconds: 60);
            player.GoOnline();
            player.Tap("OK", thenWait: 2);
            player.Tap(button, thenWait: 2);
            Assert.Empty(player.Popups);
        }
    }

    /// <summary>
    /// A decline offers Bea the club again, while disbanding sends her back to the list, where she
    /// can create one. Either way the old confirmation has to go.
    /// </summary>
    [Theory]
    [InlineData("Ask to join", "Requests", "#Decline")]
    [InlineData("Create a club", "#Club menu", "Disband club", "#Disband")]
    public void AClubsPageTellsWhatBecameOfHerRequest(string outcome, params string[] taps)
    {
        var bea = ana.World.Join().InClubs();
        bea.Tap("Velvet");
        bea.Tap("Ask to join");
        bea.Tap("Send request");
        bea.Sees("Request sent");
        Array.ForEach(taps, target => ana.Tap(target));

        bea.Sees(outcome);
        Assert.False(bea.CanSee("Request sent"));
    }

    [Fact]
    public void AMembersRowOpensHerProfileAndAFailedReadLeavesNoOverlay()
    {
        var bea = ana.World.Join().Called("Bea").JoinClubOf(ana);
        ana.ScrollTo("Bea");
        ana.GoOffline();
        ana.Tap("Bea", thenWait: 1);
        // Leaves the profile read ample time to fail, so that an overlay still waiting for it
        // would be found among the popups.
        ana.Wait(30);
        Assert.Empty(ana.Popups);

        ana.GoOnline();
        ana.Until(MultiplayerController.FirebaseAvailable);
        ana.Tap("Bea");
        ana.Tap("Add friend");
        ana.Sees("Request sent");
        // Taken beforehand, so the condition polled in Bea's game holds a plain string and does
        // not reach into Ana's.
        var uid = ana.Uid;
        bea.Until(() => PlayerFriends.IsPendingFriend(uid));
    }

    [Fact]
    public void AClubThatFailedToLoadIsLoadedWhenTheSceneOpens()
    {
        // The lag opens a gap between learning the club's name and having the club itself. Going
        // offline within that gap makes the load fail although the name is known.
        ana.SetLag(1);
        ana.Do(GuildsLoader.Dispose);
        ana.Do(GuildsLoader.Initialize);
        ana.Until(() => GuildsLoader.playerGuildName != "");
        ana.GoOffline();
        ana.InClubs().Sees("Visit my club", seconds: 60);
        ana.DoesNotSee("Loading", seconds: 60);
        Assert.Null(ana.Club);

        ana.GoOnline();
        ana.Until(MultiplayerController.FirebaseAvailable);
        // Opening the scene again is what triggers the new load; being back online is not relied
        // on here.
        ana.InClubs().Sees("Ana (You)", seconds: 10);
        Assert.Equal("Velvet", ana.Club);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALoadThatEndsAfterAKickOrTheSessionIsDropped(bool sessionEnds)
    {
        var bea = ana.World.Join().InClubs();
        var uid = bea.Uid;
        bea.AskToJoin(ana);
        bea.SetLag(1);
        // Only the id is filled in, which is enough to confirm her. The lag set just before keeps
        // Bea's load under way while the test ends her membership or her session.
        ana.Await(() => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild!, new GuildMember { UID = uid }));
        bea.Until(() => GuildsLoader.playerGuildName != "");
        if (sessionEnds)
        {
            bea.Do(GuildsLoader.Dispose);
        }
        else
        {
            ana.Do(() => GuildsLoader.playerGuild!.RemoveMember(new GuildMember { UID = uid }));
        }

        // Long enough for the delayed load to finish. Its result must be thrown away, or she would
        // appear in a club that she is no longer in.
        bea.Wait(5);
        bea.IsOnTheListWithoutAClub();
    }

    [Fact]
    public void AClubThatAdmitsHerAsTheConnectionDropsIsReadWhenItIsBack()
    {
        var bea = ana.World.Join().InClubs();
        var uid = bea.Uid;
        bea.AskToJoin(ana);
        bea.SetLag(1);
        ana.Await(() => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild!, new GuildMember { UID = uid }));
        bea.Until(() => GuildsLoader.playerGuildName != "");
        bea.GoOffline();
        // The load has to fail for good before she reconnects; otherwise the club might come from
        // the first attempt and the test would prove nothing.
        bea.Wait(30);
        Assert.Null(bea.Club);

        bea.GoOnline();
        bea.Sees("2/30 members", seconds: 30);
        Assert.Equal("Velvet", bea.Club);
    }

    /// <summary>
    /// The second value is what must stay in view through all the news. For the chat row it is a
    /// message typed but not sent, which would be lost if the popup were rebuilt.
    /// </summary>
    [Theory]
    [InlineData("chat", "half a sen")]
    [InlineData("friends", "#Unfriend")]
    [InlineData("shop", "#Sale section")]
    [InlineData("Satin", "1/30 members")]
    [InlineData("search", "Satin")]
    public void NewsOfHerClubAndItsEndLeaveWhateverElseSheIsDoingAlone(string place, string shown)
    {
        var cleo = ana.World.Join().Called("Cleo").Found("Satin");
        var bea = ana.World.Join().Called("Bea").JoinClubOf(ana).InClubs();
        if (place is "search" or "Satin")
        {
            bea.FromClubMenu("Visit other clubs");
            bea.Write("Search by name", "S");
            bea.Press(Key.Enter);
            // The Satin row goes on into that club's page, while the search row stays with the
            // results and puts the focus back into the search field.
            bea.Tap(place == "Satin" ? place : "#Search by name");
        }

        cleo.Befriend(bea);
        switch (place)
        {
            case "chat":
                bea.InChatWith(cleo).Type(shown);
                break;
            case "friends":
                bea.OpenFriends();
                break;
            case "shop":
                bea.Do(() => IAPShopPopup.Open());
                break;
        }

        // Taken once she has settled in her place, since some rows have popups open there and
        // others have none.
        var popups = bea.Popups;
        // The kick comes last because the other two are news only to a member.
        foreach (var news in (Action[])[() => ana.Choose(Guild.ChallengeDifficulty.easy), () => ana.NextWeek(), KickBea])
        {
            news();
            bea.Wait(1);
            bea.Sees(shown);
            Assert.Equal(popups, bea.Popups);
        }

        bea.ClosePopups();
        // Underneath, the page has moved on: she can now apply to Satin, which she is still
        // looking at, or create a club from the list.
        bea.Sees(place == "Satin" ? "Ask to join" : "Create a club");

        // Sets the command on her member record directly, which puts her out without Ana's screen
        // being used.
        void KickBea() => ana.Store($"Guilds/live/Guilds/Velvet/members/{bea.Uid}/command", "0");
    }

    [Fact]
    public void AKickOrTheEndOfTheClubClosesWhatActsOnIt()
    {
        var bea = ana.World.Join().Called("Bea").JoinClubOf(ana).InClubs();
        bea.FromClubMenu("Leave club");
        bea.Sees("Yes, I'm Sure");
        // The question whether to leave is still open at this moment and no longer has a club to
        // act on, so it must close by itself.
        ana.Store($"Guilds/live/Guilds/Velvet/members/{bea.Uid}/command", "0");
        bea.IsOnTheListWithoutAClub();
    }

    [Fact]
    public void AnApplicantWhoFoundsHerOwnClubLeavesTheOpenListOfRequests()
    {
        var (bea, cleo) = (ana.World.Join().Called("Bea"), ana.World.Join().Called("Cleo"));
        bea.AskToJoin(ana);
        cleo.AskToJoin(ana);
        ana.Tap("Requests");
        ana.Sees("Bea");

        bea.Found("Satin");
        ana.DoesNotSee("Bea");
        // Bea asked first, so hers would be the row at the top. With her gone the tap must reach
        // Cleo and succeed, making two members and no error.
        ana.Tap("#Accept");
        ana.Sees("2/30 members");
        Assert.Empty(ana.Popups);
    }

    [Fact]
    public void AFailedReadOfHerClubsNameDoesNotPutHerOut()
    {
        List<string> afterFailure = [];
        ana.Do(() =>
        {
            GuildsLoader.Dispose();
            GuildsLoader.Initialize();

            // Heard before the service, once the listener has named her club, this puts a failure in front of the read's answer.
            EventManager.OnPlayerGuildLoaded.Subscribe(Fail);

            void Fail(string name)
            {
                // Has to come before the event is raised below, or Fail would be called again by
                // its own announcement, without end.
                EventManager.OnPlayerGuildLoaded.Unsubscribe(Fail);
                EventManager.PlayerGuildLoaded("");
                afterFailure.Add(GuildsLoader.playerGuildName);
            }
        });

        ana.Wait(2);
        // One entry shows that Fail ran once, and its value that an empty name announced in this
        // way does not wipe out the known one.
        Assert.Equal(["Velvet"], afterFailure);
    }

    [Fact]
    public void MembersStandFewestFirstAfterHerAndARowThatShowedARequestGetsItsBarBack()
    {
        ana.WithClubmates(2).WithApplicants(1);
        ana.Do(() => GuildsLoader.playerGuild!.ChallengeDifficultySelected(Guild.ChallengeDifficulty.easy));
        var progress = $"Guilds/live/Challenges/{ana.Get(GuildCompetitionAndChallegeInfo.GetChallengeID)}/Velvet";
        // The applicant is given no stars, so once accepted she should stand at 0.
        foreach (var (uid, stars) in new[] { (ana.Uid, 9), (StagedFriends.CodeOf("extra", 0), 7), (StagedFriends.CodeOf("extra", 1), 3) })
        {
            ana.StoreValue($"{progress}/{uid}/starsCollected", stars);
        }

        ana.Tap("Requests");
        ana.Tap("#Accept", thenWait: 1);
        ana.Scroll(270, 500, -20);
        ana.Wait(1);

        // Ana leads with 9 although she has the most; the others rise from 0 through 3 to 7. The
        // head count ends in "members" and is therefore not picked up by the filter.
        Assert.Equal(["9/30", "0/30", "3/30", "7/30"], ana.Texts.Where(text => text.EndsWith("/30", StringComparison.Ordinal)));
    }
}
