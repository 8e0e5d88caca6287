/*
 * Ranks the wheel's prizes, which sets their slice colour and clothes.
 */
namespace Vorlique.Game.Economy;

public enum PrizeTier
{
    Common,
    Rare,
    Epic,
    Legendary,
}
