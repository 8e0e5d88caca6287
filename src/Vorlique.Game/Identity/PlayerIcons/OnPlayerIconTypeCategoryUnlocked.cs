using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

/// <summary>Acts when one set of icons is bought, or at once if it already was.</summary>
public sealed class OnPlayerIconTypeCategoryUnlocked(Action onUnlocked, PlayerIconType playerIconType = PlayerIconType.Photo) : Component
{
    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPlayerIconTypeCategoryUnlocked, OnUnlocked);
        if (PickPlayerIcon.IsPlayerIconTypeCategoryUnlocked(playerIconType))
        {
            onUnlocked();
        }
    }

    private void OnUnlocked(PlayerIconType type)
    {
        if (type == playerIconType)
        {
            onUnlocked();
        }
    }
}
