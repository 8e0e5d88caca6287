namespace Vorlique.Game.Economy;

/// <summary>How one kind of buff is won and shown.</summary>
/// <param name="RewardType">The level reward that starts it, whose picture is also its icon.</param>
/// <param name="Title">Heads its countdown.</param>
/// <param name="Explanation">Says what it does.</param>
public sealed record BuffTypeSetting(BuffType BuffType, RewardType RewardType, string Title, string Explanation)
{
    public Picture? Icon => RewardType.Illustration();
}
