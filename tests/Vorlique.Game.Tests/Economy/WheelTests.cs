/*
 * Plays the prize wheel through its scene and checks what is charged, paid, kept and shown. Tests
 * begin in AtTheWheel, which starts a player and loads the scene, and they then tap or drag and
 * compare balances or owned clothes. The coin tests rely on the first spin of a new player paying
 * a fixed prize, while the clothes tests first plant a reward with MakeTheNextPrize. Several
 * leave, restart or kill the game midway, to show that a prize is neither lost nor paid twice.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class WheelTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    private const int FirstPrize = 1000;
    /// <summary>
    /// A new player holds 3000 coins, so this total means the first prize was paid exactly once.
    /// </summary>
    private const int CoinsAfterFirstSpin = 3000 + FirstPrize;

    [Fact]
    public void ASpinCostsOneTokenAndPaysWhatIsUnderTheArrowOnce()
    {
        using var player = AtTheWheel(new PlayerOptions { Culture = CultureInfo.GetCultureInfo("de-DE") });
        var button = player.Locate("#Spin");
        // The second tap lands 0.05 seconds after the first, when the spin has only just begun. It
        // must neither start another spin nor cause a second payment.
        player.Tap(button.X, button.Y, thenWait: 0.05);
        player.Tap(button.X, button.Y);
        Assert.Equal(0, player.Balance(RewardType.Tokens));

        player.Sees($"You won {FirstPrize} coins!", seconds: 15);
        // World Y grows upwards, so the segment with the highest centre is the one under the
        // arrow.
        Assert.Equal(new WheelReward(RewardType.Coins, FirstPrize), player.Get(() => Segments.MaxBy(Height)!.Reward));
        Assert.Equal(CoinsAfterFirstSpin, player.Balance(RewardType.Coins));

        player.Do(() => TokensSystem.Wallet.Add(1));
        player.Tap("#Spin", thenWait: 6);
        // The history separates its entries with commas, so the German decimal comma must not
        // reach it: 0.8 saved as "0,8" would read as two entries.
        Assert.Matches(@"^1,(20|4|0\.8|0\.2)$", player.Get(() => ((StringSaveData)FileDatabase.GetEntry("WheelTotalSpins")!).value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LeavingDuringASpinStillPaysAndTheNextScreenTellsHer(bool byQuitting)
    {
        using var player = AtTheWheel();
        // A wait of 0.1 seconds leaves the wheel still turning when she quits or changes the
        // scene.
        player.Tap("#Spin", thenWait: 0.1);
        if (byQuitting)
        {
            player.Restart();
        }
        else
        {
            player.Tap("#Level", thenWait: 2);
        }

        player.Sees($"+{FirstPrize}");
        Assert.Equal((CoinsAfterFirstSpin, 0), (player.Balance(RewardType.Coins), player.Balance(RewardType.Tokens)));
        player.Tap("Lovely!", thenWait: 1);
        // Once the message has been dismissed, a further restart must neither show nor pay the
        // prize again.
        player.Restart();
        Assert.False(player.CanSee($"+{FirstPrize}"));
        Assert.Equal(CoinsAfterFirstSpin, player.Balance(RewardType.Coins));
    }

    [Fact]
    public void OnlyAnUpwardFlickSpins()
    {
        using var player = AtTheWheel();
        // Tap coordinates grow downwards, so going from 350 to 550 is a downward flick, which must
        // leave the token unspent.
        player.Drag(120, 350, 120, 550, seconds: 0.15);
        player.Wait(1);
        Assert.Equal(1, player.Balance(RewardType.Tokens));

        player.Drag(120, 550, 120, 350, seconds: 0.15);
        player.Wait(20);
        // With a fresh token in the wallet, a plain tap on the wheel could afford a spin. The
        // token still being there afterwards shows that the tap did not start one.
        player.Do(() => TokensSystem.Wallet.Add(1));
        player.Tap(120, 450, thenWait: 1);
        Assert.Equal((CoinsAfterFirstSpin, 1), (player.Balance(RewardType.Coins), player.Balance(RewardType.Tokens)));
    }

    [Fact]
    public void ThePrizesStayAllDayUntilAnAdvertisementChangesThem()
    {
        using var player = AtTheWheel();
        var first = Layout(player);
        // Loading the scene again sets the wheel up anew, so an equal layout means the prizes were
        // kept and not drawn afresh.
        Enter(player);
        Assert.Equal(first, Layout(player));

        player.Tap("New prizes");
        player.WatchAd();
        var refreshed = Layout(player);
        Assert.NotEqual(first, refreshed);
        Enter(player);
        Assert.Equal(refreshed, Layout(player));
    }

    [Fact]
    public void WonClothesAreGivenWhenCollectedAndNoTokenMeansNoSpin()
    {
        using var player = AtTheWheel(catalogue.Options);
        var owned = player.Get(CountOwned);
        player.Do(() => MakeTheNextPrize(RewardType.ClothingItem));
        player.Tap("#Spin");
        player.Sees("Congratulations!", seconds: 20);
        player.Tap("Collect");
        player.Sees("New item unlocked!");
        Assert.Equal(owned + 1, player.Get(CountOwned));

        // The first spin used up the single starting token.
        player.Tap("#Spin");
        player.Sees("Not enough tokens");
    }

    [Theory]
    [InlineData(RewardType.ClothingItem)]
    [InlineData(RewardType.ClothingCategory)]
    public void WonClothesOutlastACrashWhileTheyAreOnScreen(RewardType type)
    {
        using var player = AtTheWheel(catalogue.Options);
        var owned = player.Get(CountOwned);
        player.Do(() => MakeTheNextPrize(type));
        player.Tap("#Spin");
        player.Sees("Congratulations!", seconds: 20);
        // The game dies before Collect is tapped, so the clothes must already be secured by the
        // time they are on screen.
        player.Kill();
        player.Open();

        // A category may bring several items, so the count only has to grow.
        Assert.True(player.Get(CountOwned) > owned);
    }

    [Fact]
    public void ASignOutThatIsCancelledDuringASpinGivesWonClothesOnce()
    {
        using var player = AtTheWheel(catalogue.Options);
        var owned = player.Get(CountOwned);
        player.Do(() => MakeTheNextPrize(RewardType.ClothingItem));
        player.Tap("#Spin");
        // Being offline is what makes the sign-out fail. The wait then lets the spin run out, and
        // the exact count shows that the interrupted sign-out and the normal ending do not both
        // hand over the item.
        player.GoOffline();
        player.Do(() => MultiplayerController.SignOut().Forget());
        player.Sees("sign out was cancelled");
        player.Wait(15);
        player.ClosePopups();

        Assert.Equal(owned + 1, player.Get(CountOwned));
    }

    [Fact]
    public void MilestonesAreReportedAtTheFirstFifthFifteenthAndThirtiethSpin()
    {
        using var player = AtTheWheel();
        var reported = new List<int>();
        player.Do(() =>
        {
            var manager = Stage.Find<WheelPrizeManager>()!;
            manager.Listen(EventManager.OnWheelSpinned, reported.Add);
            // Calling the manager directly skips the animation. Forty rounds go past the last
            // milestone, so a further report between 31 and 40 would fail the test too.
            for (var spin = 0; spin < 40; spin++)
            {
                manager.GetPrizeToGet();
                manager.RecordAnalytics();
            }
        });

        Assert.Equal([1, 5, 15, 30], reported);
    }

    private static IReadOnlyList<WheelPrize> Segments => Stage.Find<WheelPrizeManager>()!.WheelPrizes;

    private static float Height(WheelPrize segment) => segment.Icon.WorldRect.Center.Y;

    /// <summary>
    /// Alternatives are left out, so that one won item raises the count by one.
    /// </summary>
    private static int CountOwned() => Catalogue.Clothes.Count(item => item.IsOwned() && !item.IsAlternative);

    private static WheelReward[] Layout(Player player) => player.Get(() => Segments.Select(segment => segment.Reward).ToArray());

    /// <summary>
    /// Overwrites the first rare segment with the wanted reward and points the next spin at it. The
    /// wheel scene must be loaded, and the call belongs inside player.Do because it changes live
    /// objects.
    /// </summary>
    private static void MakeTheNextPrize(RewardType type)
    {
        var rare = Segments.Index().First(segment => segment.Item.Tier == PrizeTier.Rare);
        rare.Item.Setup(new WheelReward(type, 1));
        Stage.Find<WheelPrizeManager>()!.NextSpinIndex = rare.Index;
    }

    private static void Enter(Player player)
    {
        player.Do(() => Scenes.Load(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME));
        player.Wait(1);
    }

    /// <summary>
    /// The caller owns the returned player and must dispose of it.
    /// </summary>
    private static Player AtTheWheel(PlayerOptions? options = null)
    {
        var player = Player.Start(options);
        Enter(player);
        return player;
    }
}
