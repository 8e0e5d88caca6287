using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

/// <summary>Keeps the local player's icon in an image.</summary>
public sealed class AssignPlayerIcon(Image image) : Component
{
    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPlayerIconChanged, Show);
        Show(PlayerIcon.IconSpriteID);
    }

    private void Show(int iconID) => image.Picture = PlayerIcon.AllIcons.GetSpriteByID(iconID);
}
