namespace Vorlique.Game.Wardrobe;

/// <summary>How something is unlocked and for how much. The amount of a level reward is the level that grants it.</summary>
public sealed record Price(ContentLockType ContentLock = ContentLockType.UNUSED, int Amount = 0, bool IsPremium = false)
{
    public static Price Free { get; } = new(ContentLockType.Free);

    public void Value(Action<int>? callback) => callback?.Invoke(Amount);
}
