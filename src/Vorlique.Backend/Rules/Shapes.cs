namespace Vorlique.Backend;

/// <summary>Checks that a written value is one the other players' games can read.</summary>
public static class Shapes
{
    private static readonly MessageFilter Shown = new(AllowedCharacters.Chat, minimumCharacters: 0, fieldLimit: 0);

    public static bool IsText(this DataValue value, int maxLength) => value.Text?.Length <= maxLength;

    /// <summary>A text that other players' games show. They hide the rest, and nobody could tell who wrote it.</summary>
    public static bool IsShown(this DataValue value, int maxLength) => value.IsText(maxLength) && IsShown(value.Text!);

    public static bool IsShown(string text) => Shown.InputIsSafe(text, checksLength: false) == InputRejectionReason.None;

    public static bool IsInt(this DataValue value) => value.Integer is >= int.MinValue and <= int.MaxValue;

    public static bool IsCount(this DataValue value) => value.Integer is >= 0 and <= int.MaxValue;

    /// <summary>A record with no fields but these.</summary>
    public static bool HasOnly(this DataValue value, params string[] fields) =>
        value is { Kind: DataKind.Branch, IsArray: false } && value.Children.Keys.All(fields.Contains);

    /// <summary>An array without gaps; a missing node is the empty one.</summary>
    public static bool IsList(this DataValue value, int maxCount, Func<DataValue, bool> isItem) =>
        (!value.Exists || value.IsArray)
        && value.Children.Count <= maxCount
        && Enumerable.Range(0, value.Children.Count).All(index => value[NodeKey.Of(index)] is { Exists: true } item && isItem(item));
}
