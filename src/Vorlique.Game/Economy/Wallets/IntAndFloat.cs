namespace Vorlique.Game.Economy;

/// <summary>A storable pair of a whole and a fractional number.</summary>
public sealed class IntAndFloat
{
    public int intValue;
    public float floatValue;
}
