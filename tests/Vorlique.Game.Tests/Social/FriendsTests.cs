/*
 * Plays friend requests, friendships, blocks and profiles through the popups and compares the
 * screen with the lists in the backend. Ana is started on her own and carries her World with her.
 * Invent puts a made-up player into the backend, and into one of ana's lists if one is named, and
 * returns the player's code; World.Join instead gives a second running player where both sides
 * matter. Tests then change things by tapping, by calling PlayerFriends or by writing to the store
 * directly, and cut the connection at chosen moments to see that an action is neither lost nor
 * wrongly called a failure.
 */
using System.Globalization;
using Vorlique.Game.Competition;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Tests.Online;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Social;

public sealed class FriendsTests : IDisposable
{
    /// <summary>
    /// A player's lists stand below her own code, as friends/pending, friends/confirmed and
    /// friends/ignored, keyed by the other player. A request therefore lies with whoever receives
    /// it, not with the asker.
    /// </summary>
    private const string Players = "Default/live/Players";

    private readonly Player ana = Player.Start().Called("Ana");

    public void Dispose() => ana.Dispose();

    [Fact]
    public void AskingSomeoneWhoHasJustAcceptedIsNoFailure()
    {
        using var stage = new World();
        var (asker, asked) = (stage.Join("Ana"), stage.Join("Bea"));
        asker.OpenFriends().SearchFor(asked.Uid);
        asker.Tap("Add");
        // The friendship comes about while the asker's confirmation is still open, so her request
        // is out of date when she confirms it. She must end up with a friend in the list and no
        // alert above it.
        asker.Befriend(asked);
        asker.Tap("#Confirm", thenWait: 1);

        Assert.Equal([nameof(ManageFriendsPopup)], asker.Popups);
        asker.Sees("#Unfriend");
    }

    [Fact]
    public void TheJourneyOfTwoFriendsPlaysThrough()
    {
        using var world = World.WithHousePlayers();
        using var script = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", "friends.txt"));
        var output = new StringWriter();

        Assert.True(new PlayScript(new Cast(world), output).Run(script), output.ToString());
    }

    [Fact]
    public void TheNoticeCountsTheRequestsThatStillWaitAndLeadsToThem()
    {
        // Invent returns the code, which is needed to decline Bea without going through the popup.
        // The count has to follow in both directions, 1, 2 and 1 again, and the wording with it.
        var bea = ana.Invent("Bea", 1, "pending");
        ana.Sees("You have 1 pending friend request!");
        ana.Invent("Cleo", 2, "pending");
        ana.Sees("You have 2 pending friend requests!");
        ana.Await(() => PlayerFriends.DeclineFriendRequestAsync(bea));
        ana.Tap("You have 1 pending friend request!");

        ana.Tap("#Decline");
        ana.Sees("decline a friend request from Cleo?");
        ana.Tap("#Confirm");
        ana.Sees("No requests");
        // With the last request gone nothing remains below friends, and the notice has to go too.
        Assert.Equal("null", ana.Stored($"{Players}/{ana.Uid}/friends"));
        Assert.False(ana.Get(() => Notifications.Exists(PlayerFriends.PendingFriendRequestNotificationID)));
    }

    [Fact]
    public void AtTheLimitSheCanNeitherAcceptNorAsk()
    {
        // One friend already fills a limit of 1. Cleo's request must survive the refused
        // acceptance, and asking Dora, who is in none of the lists, fails on the same limit.
        ana.Store("Default/live/Info/settings/maxFriends", "1");
        ana.Invent("Bea", 1, "confirmed");
        ana.Invent("Cleo", 2, "pending");
        ana.OpenFriends().Tap("#Requests");
        ana.Tap("Accept");
        ana.Sees("Can't accept friend request because the friend limit is reached.");
        ana.Tap("OK");
        ana.Sees("Cleo");

        ana.SearchFor(ana.Invent("Dora", 3));
        ana.Tap("Add");
        ana.Tap("Send");
        ana.Sees("Can't send friend request because your friend limit has been reached.");
    }

    [Fact]
    public void ACodeFindsItsPlayerOnHerTabAndNothingElse()
    {
        var bea = ana.Invent("Bea", 1, "confirmed");
        var cleo = ana.Invent("Cleo", 2, "pending");
        ana.Invent("Dora", 3, "pending");
        ana.OpenFriends();
        // Two of these contain slashes and would lead elsewhere if they were read as a path. They
        // must find nobody, and clearing the field must bring the friends back each time.
        foreach (var code in new[] { "wrong", $"{bea}/profile", "../..", " " })
        {
            ana.SearchFor(code);
            ana.Sees("Nobody found");
            ana.Tap("#Clear");
            ana.Sees("Bea");
        }

        // Her own code must not let her befriend herself.
        ana.SearchFor(ana.Uid);
        Assert.False(ana.CanSee("Add"));
        // Cleo is pending, so the search has to turn to the requests and show her alone: not Dora
        // from the same list, nor Bea from the friends.
        ana.SearchFor(cleo);
        Assert.Equal((true, false, false), (ana.CanSee("Cleo"), ana.CanSee("Dora"), ana.CanSee("Bea")));
        ana.Tap("Accept");
        ana.Tap("#Confirm");
        // Once Cleo is accepted the search no longer narrows the requests, and Dora is visible
        // again.
        ana.Sees("Dora");
    }

    /// <summary>
    /// Tapping Accept also ends the typing in the code field, and a search started by that could
    /// replace the rows under the finger. The press must still reach Cleo, even when the typed code
    /// belongs to Dora.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("someone00000000000000003")]
    public void APressThatEndsTheTypingOfACodeIsNotLost(string code)
    {
        ana.Invent("Bea", 1, "confirmed");
        ana.Invent("Cleo", 2, "pending");
        // Attribute arguments must be constants, so the code of the third invented player is
        // spelled out above; this check fails first if Invent ever forms codes differently.
        Assert.Equal("someone00000000000000003", ana.Invent("Dora", 3, "pending"));
        ana.OpenFriends().Tap("#Requests");
        ana.Tap("#Code");
        ana.Type(code);
        ana.Tap("Accept");
        ana.Sees("You're now friends with Cleo.");
        ana.Tap("#Confirm");
        ana.Sees("Dora");
    }

    [Fact]
    public void ClosingThePopupWhileTypingStartsNoSearch()
    {
        var cleo = ana.Invent("Cleo", 2, "pending");
        ana.OpenFriends().Tap("#Code");
        ana.Type(cleo);
        // The code is complete but the field is still being edited, so closing the popup is what
        // ends the typing.
        ana.ClosePopups();
        ana.Wait(1);

        // Finding Cleo would have opened the requests, which takes their notice away.
        Assert.True(ana.Get(() => Notifications.Exists(PlayerFriends.PendingFriendRequestNotificationID)));
    }

    [Fact]
    public void UnfriendingWaitsForTheirDuelAndThenEndsItOnBothSides()
    {
        var bea = ana.World.Join("Bea");
        var beaCode = bea.Uid;
        ana.Befriend(bea);
        bea.OpenFriends().Sees("Ana");
        // A duel is written straight into ana's save data, with Bea as competitor and the current
        // server time as its start, so that it counts as running.
        ana.Do(() =>
        {
            var duel = CompetitionObjectList.Initial.GetEntrySaveData("duel");
            (duel.competitorUIDS, duel.entryTimestamp) = ([beaCode], MultiplayerController.ServerTime);
        });
        ana.OpenFriends();
        Unfriend();
        ana.Sees("Can't remove friend that you are currently in a competition with.");
        ana.Tap("OK");

        // Without a competitor the duel no longer stands in the way. Bea's list, open since
        // before, has to empty itself as well.
        ana.Do(() => CompetitionObjectList.Initial.GetEntrySaveData("duel").competitorUIDS.Clear());
        Unfriend();
        ana.Sees("No friends yet");
        bea.Sees("No friends yet");

        // The question comes even while the duel runs; the refusal follows the confirmation.
        void Unfriend()
        {
            ana.Tap("#Unfriend");
            ana.Sees("Are you sure you want to unfriend Bea?");
            ana.Tap("#Confirm");
        }
    }

    [Fact]
    public void AFailedReadFreesTheRowAndOnlyAMissingProfilePurges()
    {
        var bea = ana.Invent("Bea", 1, "confirmed");
        ana.OpenFriends().GoOffline();
        ana.Tap("#Unfriend");
        // A read that fails says nothing about whether Bea exists. The friendship must stay, and
        // the loading popup must not be left over the list.
        ana.Sees("Could not remove friend. Please try again later.", 30);
        ana.Tap("OK");
        ana.GoOnline();
        ana.Until(MultiplayerController.FirebaseAvailable);
        Assert.DoesNotContain("LoadingPopup", ana.Popups);
        Assert.True(ana.Get(() => PlayerFriends.IsFriend(bea)));

        // This time the read succeeds and finds no profile, which is the case that does remove the
        // entry.
        ana.Store($"{Players}/{bea}/profile", "null");
        ana.Tap("#Profile");
        ana.Sees("This player no longer exists.");
        ana.Tap("OK");
        ana.Sees("No friends yet");
    }

    /// <summary>
    /// The last target is the tap whose answer gets lost; those before it lead there with a working
    /// connection. In the first case #Unfriend is tapped normally and #Confirm unheard. The change
    /// has happened in the backend, so the list must show its outcome without an alert.
    /// </summary>
    [Theory]
    [InlineData("confirmed", "No friends yet", "#Unfriend", "#Confirm")]
    [InlineData("pending", "No requests", "#Requests", "#Decline", "#Confirm")]
    [InlineData("ignored", "Nobody is blocked", "#Blocked", "Unblock", "#Confirm")]
    [InlineData(null, "Friend request sent!", "Add", "#Confirm")]
    public void WhatWasDoneInTheListsIsNoFailureWhenOnlyTheAnswerIsLost(string? list, string outcome, params string[] taps)
    {
        var bea = ana.Invent("Bea", 1, list);
        ana.OpenFriends();
        // Without a list Bea has no row yet, and the search brings up the one with the Add button.
        if (list is null)
        {
            ana.SearchFor(bea);
        }

        Array.ForEach(taps[..^1], target => ana.Tap(target));
        ana.TapUnheard(taps[^1]);

        ana.Sees(outcome);
        Assert.Equal([nameof(ManageFriendsPopup)], ana.Popups);
    }

    /// <summary>
    /// In the paths {0} is Bea and {1} is ana. Asking writes to Bea's pending list, while accepting
    /// and blocking are checked in ana's own lists.
    /// </summary>
    [Theory]
    [InlineData(null, "Add friend", "{0}/friends/pending/{1}")]
    [InlineData("pending", "Accept", "{1}/friends/confirmed/{0}")]
    [InlineData(null, "Block", "{1}/friends/ignored/{0}")]
    public void WhatSheTapsJustBeforeSheClosesTheGameIsDoneThoughItDidNotGetThrough(string? list, string button, string outcome)
    {
        var bea = ana.Invent("Bea", 1, list);
        ana.OpenProfileOf(bea);
        ana.GoOffline();
        // She is already offline here, so the action has to outlive the closed game and be carried
        // out after the next start.
        ana.Tap(button, thenWait: 0.5);
        ana.Close();
        ana.GoOnline();
        ana.Open();

        Assert.NotEqual("null", ana.Stored($"{Players}/{string.Format(CultureInfo.InvariantCulture, outcome, bea, ana.Uid)}"));
    }

    [Fact]
    public void ARequestWithoutAConnectionIsNotSaidToHaveFailed()
    {
        var bea = ana.Invent("Bea", 1);
        ana.OpenFriends().SearchFor(bea);
        ana.Tap("Add");
        ana.GoOffline();
        ana.Tap("#Confirm");
        // Being offline only postpones the request, so she gets this notice in place of a failure,
        // and the request must reach Bea's pending list after reconnecting.
        ana.Sees("This will be done as soon as you are online.", seconds: 10);
        ana.GoOnline();
        ana.Wait(15);
        Assert.NotEqual("null", ana.Stored($"{Players}/{bea}/friends/pending/{ana.Uid}"));
    }

    [Theory]
    [InlineData("pending", "Accept", "confirmed")]
    [InlineData(null, "Block", "ignored")]
    public void WhatWasDoneInAProfileIsNoFailureWhenOnlyTheAnswerIsLost(string? list, string button, string outcome)
    {
        var bea = ana.Invent("Bea", 1, list);
        ana.OpenProfileOf(bea);
        ana.TapUnheard(button);

        Assert.NotEqual("null", ana.Stored($"{Players}/{ana.Uid}/friends/{outcome}/{bea}"));
        Assert.DoesNotContain("AlertPopup", ana.Popups);
    }

    [Fact]
    public void AFriendWhoseEntryCannotBeReadHidesNobodyAndCanBeLetGo()
    {
        // This entry is written by hand so that it does not load as a normal one: its row reads
        // Anonymous although a name is stored. One bad entry must not take Cleo's row with it.
        ana.Store($"{Players}/{ana.Uid}/friends/confirmed/{ana.Invent("Bea", 1)}", """{ "username": "Bea", "iconID": "none" }""");
        ana.Invent("Cleo", 2, "confirmed");
        ana.OpenFriends().Sees("Cleo");
        ana.Sees("Anonymous");
        ana.Tap("#Unfriend");
        ana.Tap("#Confirm");
        // The count drops from two to one, and Cleo is the one left.
        ana.Until(() => PlayerFriends.GetConfirmedFriendCount() == 1);
        ana.Sees("Cleo");
    }

    [Fact]
    public void APlayerInTwoListsLeavesOnlyTheOneThatChanged()
    {
        ana.Invent("Bea", 1, "ignored");
        // The same number gives the same player, so Bea is now both blocked and pending. Deleting
        // the blocked entry must not touch her request.
        var bea = ana.Invent("Bea", 1, "pending");
        ana.OpenFriends().Tap("#Blocked");
        ana.Store($"{Players}/{ana.Uid}/friends/ignored/{bea}", "null");
        ana.Sees("Nobody is blocked");
        ana.Tap("#Requests");
        ana.Sees("Bea");
    }

    [Fact]
    public void ANewNameIsShownLetterForLetterAndReplacesTheStoredOne()
    {
        const string Eve = "<color=red>Eve";
        var code = ana.Invent("Bea", 1, "confirmed");
        // StoreValue takes the plain text, whereas Store takes JSON. The profile now differs from
        // the name kept in ana's list.
        ana.StoreValue($"{Players}/{code}/profile/basic/barebones/username", Eve);
        ana.StoreValue($"{Players}/{code}/profile/basic/guildName", "</b><i>Velvet");
        ana.OpenFriends().Tap("#Unfriend");
        ana.Sees($"Are you sure you want to unfriend {Eve}?");
        ana.Sees("Member of </b><i>Velvet");
        ana.Sees("Last online: yesterday");
        ana.Tap("#Close");
        ana.Sees(Eve);

        // After a restart the new name must be there without opening the profile again, which
        // shows that it was saved over the old one.
        ana.Restart();
        ana.OpenFriends().Sees(Eve);
    }

    [Fact]
    public void ADeletedAccountLeavesHerFriendsListAndStartsWithoutFriends()
    {
        var bea = ana.World.Join("Bea");
        ana.Befriend(bea);
        ana.OpenFriends().Sees("Bea");
        // Deleting the account relaunches the game, so the call is wrapped in Relaunching. Ana's
        // open list must lose Bea without a tap, and the last Befriend shows that Bea can start
        // afresh.
        bea.Relaunching(() => bea.Do(() => MultiplayerController.DeleteAccount()));

        ana.Sees("No friends yet");
        Assert.Equal(0, bea.Get(PlayerFriends.GetConfirmedFriendCount));
        ana.Befriend(bea);
    }

    [Fact]
    public void AProfileFollowsTheRequestFromBothSides()
    {
        var bea = ana.World.Join("Bea");
        ana.OpenProfileOf(bea.Uid);
        bea.OpenProfileOf(ana.Uid);
        ana.Tap("Add friend");
        ana.Sees("Request sent");
        bea.Tap("Decline");

        // Both profiles stay open throughout. Ana can ask again only because the decline has
        // turned her button back from Request sent.
        ana.Tap("Add friend");
        bea.Tap("Accept");
        foreach (var player in new[] { ana, bea })
        {
            Assert.Empty(player.Texts.Intersect(["Add friend", "Request sent", "Accept", "Block"]));
            Assert.Equal(1, player.Get(PlayerFriends.GetConfirmedFriendCount));
        }
    }

    [Fact]
    public void ABlockedPlayerCannotAskUntilSheIsUnblocked()
    {
        var bea = ana.World.Join("Bea");
        ana.OpenProfileOf(bea.Uid);
        ana.Tap("Block");
        Assert.DoesNotContain("ChatPlayerProfilePopup", ana.Popups);
        bea.OpenProfileOf(ana.Uid);
        bea.Tap("Add friend");
        bea.Sees("Can't send friend request");

        ana.OpenFriends().Tap("#Blocked");
        ana.Tap("Unblock");
        ana.Tap("#Confirm");
        ana.Sees("Nobody is blocked");
        // Asking works again, so unblocking has lifted the refusal and not just emptied the list.
        bea.AskToBeFriends(ana);
    }
}
