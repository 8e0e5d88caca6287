/*
 * Tests that founding a club costs 25 bucks exactly once, and nothing when it fails, through
 * refusals, lost connections, crashes and restarts. Founder sets an exact balance and leaves the
 * creation form open, Create fills it in and sends it, and BucksOf reads the balance. Most tests
 * end by comparing the club and the balance as a pair, so that a club without payment, or a
 * payment without a club, shows up. With 60 bucks a single payment leaves 35, and a second one
 * would leave 10.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

public sealed class FoundingTests
{
    [Fact]
    public void EachRefusalIsNamedAndAGoodDescriptionDoesNotHideTheNames()
    {
        // Exactly the price, so no case can be refused for lack of money.
        using var player = Founder(bucks: 25);
        (string Name, string Description, string Refusal)[] cases =
        [
            ("a.b", "Fine words", "Name contains unsupported symbols"),
            ("", "Fine words", "Name is too short"),
            ("Velvet", "", "Description is too short"),
            ("Velvet", "See www.example.com", "Description is a web link, banned domain or similar"),
        ];

        // All cases use the same open form; Create replaces both texts each time.
        foreach (var (name, description, refusal) in cases)
        {
            Create(player, name, description);
            player.Sees(refusal);
        }

        Assert.Equal((null, 25), (player.Club, BucksOf(player)));
    }

    [Fact]
    public void WithABuckTooFewSheIsSentToTheShopAndFindsWhatSheWroteWhenSheReturns()
    {
        // One buck short of the price. The first Enter moves on to the description and the second
        // sends the form.
        using var player = Founder(bucks: 24);
        player.Write("Name", "Velvet");
        player.Press(Key.Enter);
        player.Type("Fine words");
        player.Press(Key.Enter);
        player.Sees("Not enough bucks");
        Assert.Equal((null, 24), (player.Club, BucksOf(player)));

        player.Tap("Get more");
        player.Restart();
        // The missing buck makes 25, so founding with the kept text leaves exactly 0.
        player.InClubs().Do(() => BucksSystem.Wallet.Add(1));
        player.Tap("Create a club");
        player.Sees("Fine words");
        player.Tap("#Create", thenWait: 3);
        Assert.Equal(("Velvet", 0), (player.Club, BucksOf(player)));
    }

    [Fact]
    public void ATakenNameCostsNothingAndAFreeOneIsPaidForOnce()
    {
        using var player = Founder(bucks: 60);
        player.World.Join().Found("Velvet");
        Create(player, "Velvet", "Fine words");
        player.Sees("Guild 'Velvet' already exists");
        Assert.Equal(60, BucksOf(player));
        player.Tap("OK");

        // The lag keeps the first request on its way while the second tap falls.
        player.SetLag(1);
        player.Write("Name", "Satin");
        // The position is taken once and both taps use it, so the second does not depend on the
        // button still being found.
        var button = player.Locate("#Create");
        player.Tap(button.X, button.Y, thenWait: 0);
        player.Tap(button.X, button.Y, thenWait: 8);

        player.Sees("Ana (You)");
        Assert.Equal(("Satin", 35), (player.Club, BucksOf(player)));
        Assert.Empty(player.Popups);
    }

    [Fact]
    public void AClubThatWaitsForAConnectionIsFoundedAndPaidForOnce()
    {
        using var player = Founder(bucks: 60);
        // With this lag the connection breaks while the request is under way, unlike a form sent
        // offline, which is refused at once.
        player.SetLag(3);
        Create(player, "Satin", "Fine words");
        player.GoOffline();
        player.SetLag(0);
        player.Sees("'Satin' will be created as soon as you are online", seconds: 10);
        player.GoOnline();
        // Waits long enough for a second founding or payment to show, if there were one.
        player.Tap("OK", thenWait: 12);

        Assert.Equal(("Satin", 35), (player.Club, BucksOf(player)));
        Assert.Empty(player.Popups);
    }

    [Fact]
    public void WithoutAConnectionSheKeepsHerBucksAndWhatSheWrote()
    {
        using var player = Founder(bucks: 60);
        // Offline before sending: nothing may be charged or queued, and the form has to keep its
        // text for the later tap.
        player.GoOffline();
        Create(player, "Satin", "Fine words");
        player.Sees("No connection");
        player.Tap("OK");
        Assert.Equal(60, BucksOf(player));

        player.GoOnline();
        player.Sees("Back online!", seconds: 30);
        player.Tap("#Create", thenWait: 3);
        Assert.Equal(("Satin", 35), (player.Club, BucksOf(player)));
    }

    [Fact]
    public void SheIsToldIfTheClubThatWaitedForAConnectionCannotBeFounded()
    {
        using var player = Founder(bucks: 60);
        player.GoOffline();
        // Calls the loader directly, since the form would refuse without a connection. The task is
        // not awaited, because it cannot finish while she is offline.
        player.Do(() => GuildsLoader.TryCreateGuildAsync(new Guild("Satin"), price: 25).Forget());
        player.Sees("'Satin' will be created as soon as you are online", seconds: 10);
        player.Kill();
        // Takes the name while her game is closed, so the waiting request must fail when she
        // returns and the 25 bucks go back to make 60.
        player.World.Join().Found("Satin");
        player.GoOnline();
        player.Open();

        player.Sees("'Satin' could not be created. Your 25 bucks are back.");
        Assert.Equal((null, 60), (player.Club, BucksOf(player)));
    }

    /// <summary>
    /// The record lists club names, each followed by a comma. She owns Satin, so an entry with
    /// Satin costs 25 and leaves 35, while Denim alone costs nothing.
    /// </summary>
    [Theory]
    [InlineData("Satin,", 35)]
    [InlineData("Denim,Satin,", 35)]
    [InlineData("Denim,", 60)]
    public void AFeeThatAnOlderGameStillOwedIsPaidOnceItsClubIsHers(string owedFor, int bucks)
    {
        using var player = Founder(bucks: 60).Found("Satin");
        player.Do(() => FileDatabase.AddOrUpdateEntry("ClubToPayFor", new StringSaveData { value = owedFor }));

        // The second start shows that the debt was cleared and is not collected again.
        for (var start = 0; start < 2; start++)
        {
            player.Restart();
            player.Until(() => GuildsLoader.playerGuild is not null);
            Assert.Equal(bucks, BucksOf(player));
        }
    }

    [Fact]
    public void AFoundingIsNoFailureWhenOnlyItsAnswerIsLost()
    {
        using var player = Founder(bucks: 60);
        player.Write("Name", "Satin");
        player.Write("Description", "Fine words");
        // The club is founded but the reply is lost, so the game has to find out for itself that
        // it succeeded.
        player.TapUnheard("#Create");

        Assert.Equal(("Satin", 35), (player.Club, BucksOf(player)));
        Assert.Empty(player.Popups);
    }

    [Fact]
    public void ACrashOnceTheClubIsFoundedDoesNotMakeItFree()
    {
        using var player = Founder(bucks: 60);
        player.SetLag(1);
        Create(player, "Satin", "Fine words");
        // Stops as soon as the club is in the store, while the lag still holds back the answer.
        // The crash thus falls between founding and hearing of it.
        player.World.RunUntil(() => player.Stored("Guilds/live/Guilds/Satin") != "null", seconds: 5);
        player.Kill();
        player.Open();
        player.Wait(2);
        Assert.Equal(("Satin", 35), (player.Club, BucksOf(player)));
    }

    [Fact]
    public void AClubWhoseNameWasTakenIsFreeIfItTakesHerInAndIsLeftToHer()
    {
        using var player = Founder(bucks: 60);
        var moderator = player.World.Join().Found("Satin");
        // This attempt is refused because the name is taken. When she later joins and inherits
        // that same club, the game must not take it for her own founding and charge her.
        Create(player, "Satin", "Fine words");
        player.Tap("OK");
        player.AskToJoin(moderator);
        // Read before her game closes, since the moderator needs it afterwards.
        var uid = player.Uid;
        player.Close();
        moderator.Await(() => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild!, new GuildMember { UID = uid }));
        moderator.InClubs().FromClubMenu("Leave", "Yes, I'm Sure");

        player.Open();
        // Waits until she is the moderator, the state in which the club looks most like one she
        // founded.
        player.Until(() => GuildsLoader.playerGuild is { IsModeratedByPlayer: true });
        Assert.Equal(60, BucksOf(player));
    }

    /// <summary>
    /// xUnit gathers the values of a row into the params array, so a row may name one tap or
    /// several.
    /// </summary>
    [Theory]
    [InlineData("Create a club")]
    [InlineData("Denim", "Ask to join")]
    public void AFormThatIsOfNoUseOnceAClubAcceptsHerClosesForFree(params string[] taps)
    {
        using var player = Player.Start();
        var moderator = player.World.Join().Found("Velvet");
        player.World.Join().Found("Denim");
        player.Do(() => BucksSystem.Wallet.Add(60 - BucksSystem.Wallet.Balance));
        player.InClubs();
        player.Tap("Create a club");
        // Tries the very name of the club that will accept her, so a leftover of this refused
        // attempt could wrongly cost her the fee.
        Create(player, "Velvet", "Fine words");
        player.Tap("OK");
        player.Tap("#Close");
        Array.ForEach(taps, target => player.Tap(target));

        player.JoinClubOf(moderator).Wait(1);

        Assert.Empty(player.Popups);
        Assert.Equal(60, BucksOf(player));
    }

    /// <summary>
    /// Adds the difference to the present balance, so she ends with exactly the given amount
    /// whatever a new player starts with.
    /// </summary>
    private static Player Founder(int bucks)
    {
        var player = Player.Start().Called("Ana").InClubs();
        player.Do(() => BucksSystem.Wallet.Add(bucks - BucksSystem.Wallet.Balance));
        player.Tap("Create a club");
        return player;
    }

    /// <summary>
    /// Reads the wallet through the player, because several players can live in one world.
    /// </summary>
    private static int BucksOf(Player player) => player.Get(() => BucksSystem.Wallet.Balance);

    /// <summary>
    /// Needs the form to be open already, and does not wait for the outcome.
    /// </summary>
    private static void Create(Player player, string name, string description)
    {
        player.Write("Name", name);
        player.Write("Description", description);
        player.Tap("#Create");
    }
}
