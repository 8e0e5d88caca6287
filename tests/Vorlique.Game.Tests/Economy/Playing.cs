/*
 * Gives the tests shorthands on Player that enter the room, read wallet balances inside the game
 * or finish an advertisement, with short waits so that the screen can follow.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Tests.Ads;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

internal static class Playing
{
    /// <summary>
    /// Returns the same player so that calls can be chained.
    /// </summary>
    public static Player InRoom(this Player player)
    {
        player.Do(Progress.EnterRoom);
        player.Wait(1);
        return player;
    }

    public static int Balance(this Player player, RewardType currency) => player.Get(() => Wallet.Of(currency)!.Balance);

    public static int[] Balances(this Player player) => player.Get(() => Wallet.All.Select(wallet => wallet.Balance).ToArray());

    public static void WatchAd(this Player player)
    {
        player.WatchToTheEnd();
        player.Wait(0.5);
    }
}
