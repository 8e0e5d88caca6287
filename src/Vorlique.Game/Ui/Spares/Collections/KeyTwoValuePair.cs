/*
 * Bundles a key with two values; equality and hashing cover all three.
 */
namespace Vorlique.Game.Ui;

public readonly record struct KeyTwoValuePair<TKey, TValue, TValue2>(TKey Key, TValue Value, TValue2 Value2);
