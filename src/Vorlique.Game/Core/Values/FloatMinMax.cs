namespace Vorlique.Game.Core;

/// <summary>A range of numbers. A minimum above the maximum is lowered to it.</summary>
public readonly record struct FloatMinMax(float Min, float Max)
{
    public float Min { get => Math.Min(field, Max); init; } = Min;
}
