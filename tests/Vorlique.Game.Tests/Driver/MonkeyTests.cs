/*
 * Tests the automatic players and the checks that run beside them: Watchdog, Witness, Agreement
 * and Refusals. Play sends out a seeded monkey and returns its diary, while the other tests cause
 * a known fault on purpose and expect the matching complaint. A check reports by throwing a
 * PlayException, which Complains looks for, except for Witness, whose faults are collected and
 * read as text. Within a test the faults follow one another in the same game or world, so some are
 * undone before the next.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Driver;

public sealed class MonkeyTests
{
    [Fact]
    public void AShortRunFromANewSaveGetsIntoTheGame() =>
        Assert.Contains(SceneNames.DRESSUP_SCENE_NAME, Play(StartingSave.New).Visited);

    [Fact]
    public void AShortRunFromAnAdvancedSaveRepeatsExactly() =>
        Assert.Equal(Play(StartingSave.Advanced).Summary, Play(StartingSave.Advanced).Summary);

    [Fact]
    public void TheWatchdogNoticesWhatLogsNoError()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        player.FinishesLoading();
        var watchdog = new Watchdog(player);

        player.Do(() => CoinsSystem.Wallet.Add(-1_000_000));
        Complains("A balance is negative", () => watchdog.Check(player.Get(Glance.Take)));
        // Puts the balance right again, so that the next check cannot fail for this reason.
        player.Do(() => CoinsSystem.Wallet.Add(1_000_000));

        player.Do(() => Scenes.Load(SceneNames.BLANK_SCENE_NAME));
        // One glance at the blank scene, handed in again and again: to the watchdog, tap after tap
        // changes nothing. If 5000 taps brought no complaint, the loop would end and the test
        // fail.
        var nowhere = player.Get(Glance.Take);
        Complains("No way out", () =>
        {
            for (var taps = 0; taps < 5000; taps++)
            {
                watchdog.CountTap();
                watchdog.Check(nowhere);
            }
        });

        player.OpenMap();
        // Sets the loading flag with no loading under way that could clear it, so the controls do
        // not come back.
        player.Do(() => MultiplayerController.LoadingContent = true);
        Complains("An overlay stays", watchdog.AwaitControls);

        player.Close();
        // The save is spoilt while the game is closed, so that a running game cannot write over it
        // and the next opening has to read it.
        File.WriteAllText(Path.Combine(player.DataFolder, "SaveData.save"), "scribble");
        player.Open();
        player.Sees("Damaged save");
        Complains("A save did not load", watchdog.CheckFiles);
    }

    [Fact]
    public void TheWitnessNoticesWhatWasPromisedOrWasNotHerDoing()
    {
        // The witness has to begin before the game starts, so that it knows the state that later
        // changes are compared with.
        using var player = Player.Start(new PlayerOptions { BeforeStart = Witness.Begin });
        // Doing nothing must yield no fault. Otherwise the complaints below would prove little.
        Assert.Empty(FaultsAfter(() => { }));

        // Coins that appear without any cause in the game. The deeds that follow likewise change
        // or announce something without the play that should go with it.
        Assert.Contains("why her Coins changed by 777", FaultsAfter(() => CoinsSystem.Wallet.Add(777)));
        Assert.Contains("how she came by", FaultsAfter(() => Catalogue.ClothesOf(ClothingType.Dress).First(dress => !dress.IsOwned()).Unlock()));
        Assert.Contains("not so: \"Hello", FaultsAfter(
            () => Notifications.ScheduleActionableNotification("Hello", "there", Clock.Now, callback: null, "hello")));
        Assert.Contains("one more envelope", FaultsAfter(() => EventManager.WatchedAd(new(success: true, "lootbox_additional_reward"))));
        // Voting is reported as finished with only 3 of its 10 votes cast.
        Assert.Contains("3 of 10 votes", FaultsAfter(() => EventManager.FinishedVoting(new(TotalVotes: 10, VotedVotes: 3, CorrectVotes: 1))));

        player.TapCity("Ottawa");
        player.Wait(2);
        Assert.Contains("turned from Ottawa", FaultsAfter(() => CityObject.CurrentlySelected = CityObjectList.All.First()));
        Assert.Contains("lost what she wore", FaultsAfter(() =>
        {
            // Empties her look in the last frame before the change of scene, so that she arrives
            // without the clothes she left in.
            EventManager.OnLastFrameBeforeNewScene.Subscribe(() => Catalogue.PlayerLook.UpdateClothes([]));
            Transition.LoadScene(SceneNames.ROOM_SCENE_NAME);
        }));

        string FaultsAfter(Action deed)
        {
            player.Do(deed);
            var faults = new HashSet<string>();
            // Some faults show only after a while, so they are gathered over ten seconds. The set
            // drops those that are reported more than once.
            for (var glance = 0; glance < 10; glance++)
            {
                player.Wait(1);
                faults.UnionWith(player.Get(Witness.TakeFaults));
            }

            return string.Join('\n', faults);
        }
    }

    [Fact]
    public void InCompanyTheyMeet()
    {
        // Whether the two meet within 500 taps depends on the seed, and a change to the game can
        // alter the path that the seed leads to.
        using var troop = new Troop(seed: 6, StartingSave.Advanced, players: 2);
        troop.Play(tapCount: 500);
        Assert.Contains(troop.Monkeys, monkey => monkey.Diary.Visited.Contains(nameof(ManageFriendsPlayerProfilePopup)));
    }

    [Fact]
    public void SidesThatDisagreeAreNoticed()
    {
        using var world = new World();
        var (ana, bea) = (world.Join("Ana"), world.Join("Bea"));
        ana.Befriend(bea);
        bea.JoinClubOf(ana.Found("Velvet"));
        ana.Challenge(bea);
        // Both sides must agree before and after the challenge is accepted, so that the later
        // complaint can come only from the changes made below.
        Agreement.Await(world, [ana, bea]);
        bea.AcceptChallenge();
        Agreement.Await(world, [ana, bea]);

        // Spoils the terms of the competition, the club's members and the friendship, on one side
        // at a time, so that the two games and the backend no longer tell the same story.
        ana.Do(() => CompetitionObjectList.Initial.GetAllEntries()[0].doubleRewards = true);
        ana.Do(() => GuildsLoader.playerGuild!.members.RemoveAt(0));
        bea.Do(PlayerFriends.Dispose);
        ana.Store($"Default/live/Players/{ana.Uid}/friends/confirmed/{bea.Uid}", "null");

        var complaint = Assert.Throws<PlayException>(() => Agreement.Await(world, [ana, bea])).Message;
        Assert.All([$"{ana.Uid}, terms", $"{ana.Uid}, members", $"{bea.Uid}, friends"], part => Assert.Contains(part, complaint));
    }

    [Fact]
    public void ARefusalPassesOnlyWhereTheBackendBearsOutItsExcuse()
    {
        using var world = new World();
        var refusals = new Refusals(world);
        var player = world.Join().InCityChat();
        var (room, uid) = (player.CityRoom(), player.Uid);

        player.Store($"Chat/Bans/{uid}", "1");
        player.Say("hello");
        player.Sees("Not sent");
        // The refused message passes, because the backend does hold a ban for this player. The
        // summary names it as the excuse.
        refusals.Check();
        Assert.Contains("a ban 1", refusals.Summary);

        var friend = world.Join("Bea");
        player.Befriend(friend);
        player.Tap("#Close");
        // Offline, she does not hear that the friendship has ended, and on her return she is still
        // in a private room that is no longer open to her.
        player.InChatWith(friend).GoOffline();
        friend.Await(() => PlayerFriends.RemoveFriendAsync(uid));
        player.GoOnline();
        player.Wait(5);
        refusals.Check();
        Assert.Contains("a private room", refusals.Summary);

        // Lifts the ban, so that it can no longer excuse the refusal that comes next.
        player.Store($"Chat/Bans/{uid}", "null");
        // A malformed message sent to the city's room. Neither a ban nor an ended friendship
        // accounts for it, so the check must complain and name its path.
        player.Do(() => CityChat.RoomOf(CityObject.CurrentlyAt!).GetChatDatabaseReferenceToSend().Child("junk").SetAsync(1).InBackground());
        Complains($"{room}/RawMessages/junk", refusals.Check);
    }

    private static Diary Play(StartingSave save)
    {
        // Seed and number of taps are fixed, which is what lets two runs from the same save be
        // compared.
        using var troop = new Troop(seed: 1, save);
        troop.Play(tapCount: 300);
        return troop.Monkeys[0].Diary;
    }

    /// <summary>
    /// Throws accepts a PlayException and no other type, so a check that passes or fails in another
    /// way fails the test.
    /// </summary>
    private static void Complains(string complaint, Action check) =>
        Assert.Contains(complaint, Assert.Throws<PlayException>(check).Message);
}
