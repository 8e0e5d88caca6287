/*
 * Checks how a balance is shortened for display, how a spend succeeds or fails, and how the
 * payment popup reports its attempts. The last two run against a started player whose balances of
 * 3000, 10, 20 and 1 are the base for the amounts below.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class WalletTests
{
    /// <summary>
    /// Values below 100,000 keep their digits. The half cases fit rounding to the even neighbour:
    /// 100.5 gives 100K and 2.5 gives 2M, while 999.5 becomes 1000 and so moves up to 1M.
    /// </summary>
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(99_999, "99999")]
    [InlineData(100_500, "100K")]
    [InlineData(999_499, "999K")]
    [InlineData(999_500, "1M")]
    [InlineData(2_500_000, "2M")]
    public void CountersShortenLargeBalances(int balance, string text) => Assert.Equal(text, Currencies.Shorten(balance));

    [Fact]
    public void AnUncoveredSpendTakesAndBuysNothingAndAnEmptiedWalletIsNotRefilled()
    {
        using var player = Player.Start();
        Assert.Equal([3000, 10, 20, 1], player.Balances());
        List<string> bought = [];
        player.Do(() =>
        {
            // 21 is one more than the 20 cherries held, so this callback must not run, while 3000
            // empties the coins exactly and must succeed.
            CherriesSystem.SpendCherries(21, () => bought.Add("cherries"));
            CoinsSystem.SpendCoins(3000, () => bought.Add("coins"));
        });
        player.Restart();

        Assert.Equal(["coins"], bought);
        Assert.Equal([0, 10, 20, 1], player.Balances());
    }

    [Fact]
    public void APaymentReportsEachAttemptAndClosesWhenItsOfferLapses()
    {
        using var player = Player.Start().InRoom();
        var results = new List<string>();
        // The last callback tells the popup whether its offer still stands. It turns false once
        // the Bucks payment is recorded, so the popup has to close without a tap.
        player.Do(() => BaseScene.Instance!.OpenPopup<ChooseInGamePaymentMethodPopup>(
            PopupNames.CHOOSE_IN_GAME_PAYMENT_METHOD_POPUP_NAME,
            popup => popup.Setup(
                [(ContentLockType.Cherries, 21), (ContentLockType.Ads, 0), (ContentLockType.Bucks, 1)],
                "test",
                "SKIP TIME",
                (type, success) => results.Add($"{type} {success}"),
                () => !results.Contains("Bucks True"))));
        player.Tap("Pay 21 Cherries");
        player.Sees("You need 1 more.");
        player.Tap("#Close");
        player.Tap("Watch Ad");
        player.WatchAd();
        player.Tap("Pay 1 Buck");

        Assert.Equal(["Cherries False", "Ads True", "Bucks True"], results);
        Assert.Equal([3000, 9, 20, 1], player.Balances());
        Assert.Empty(player.Popups);
    }
}
