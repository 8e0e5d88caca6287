namespace Vorlique.Game.Economy;

public sealed class BuyCoinsBar() : CurrencyBar(CoinsSystem.Wallet)
{
    public static Node Build() => new BuyCoinsBar().BuildCounter();
}

public sealed class BuyBucksBar() : CurrencyBar(BucksSystem.Wallet)
{
    public static Node Build() => new BuyBucksBar().BuildCounter();
}

public sealed class BuyCherriesBar() : CurrencyBar(CherriesSystem.Wallet)
{
    public static Node Build() => new BuyCherriesBar().BuildCounter();
}

public sealed class BuyTicketsBar() : CurrencyBar(TokensSystem.Wallet)
{
    public static Node Build() => new BuyTicketsBar().BuildCounter();
}
