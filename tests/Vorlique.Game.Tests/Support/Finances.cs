using Vorlique.Game.Economy;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>A player's money, as a test reads and changes it.</summary>
internal static class Finances
{
    extension(Player player)
    {
        public int Coins => player.Balance(RewardType.Coins);

        public int Bucks => player.Balance(RewardType.Bucks);

        public int Cherries => player.Balance(RewardType.Cherries);

        public int Balance(RewardType currency) => player.Get(() => Wallet.Of(currency)!.Balance);

        /// <summary>Coins, bucks, cherries and tokens.</summary>
        public int[] Balances() => player.Get(() => Wallet.All.Select(wallet => wallet.Balance).ToArray());

        public void Earn(int coins) => player.Do(() => CoinsSystem.Wallet.Add(coins));
    }
}
