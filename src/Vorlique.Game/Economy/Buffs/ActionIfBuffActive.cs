namespace Vorlique.Game.Economy;

/// <summary>Lets a part of a screen react, each time it appears, to a buff that is running.</summary>
public sealed class ActionIfBuffActive(BuffType buffType, Action onBuffActive) : Component
{
    public void CheckBuffState()
    {
        if (PlayerBuffsSystem.BuffActive(buffType))
        {
            onBuffActive();
        }
    }

    protected override void OnEnable() => CheckBuffState();
}
