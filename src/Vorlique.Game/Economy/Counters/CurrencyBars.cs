/*
 * Each type only binds CurrencyBar to one wallet; the tickets bar follows the wallet of tokens.
 */
namespace Vorlique.Game.Economy;

public sealed class BuyCoinsBar() : CurrencyBar(CoinsSystem.Wallet);

public sealed class BuyBucksBar() : CurrencyBar(BucksSystem.Wallet);

public sealed class BuyCherriesBar() : CurrencyBar(CherriesSystem.Wallet);

public sealed class BuyTicketsBar() : CurrencyBar(TokensSystem.Wallet);
