namespace Vorlique.Game.Publisher;

/// <summary>What a control that is guarded by a <see cref="ParentalGate"/> does for each way the question can end.</summary>
public sealed class ParentalGateButtonLock : Component
{
    public Action? onCorrectAnswer { get; init; }
    public Action? onWrongAnswer { get; init; }
    public Action? onClose { get; init; }
}
