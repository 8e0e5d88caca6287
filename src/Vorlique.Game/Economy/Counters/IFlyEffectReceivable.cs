namespace Vorlique.Game.Economy;

/// <summary>A place on screen where flying currency lands.</summary>
public interface IFlyEffectReceivable
{
    RewardType Receives { get; }

    Node ReceiverTransform { get; }
}
