using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Dims the scene while the menu is open.</summary>
public sealed class ContextualMenuRaycastCatcher(Action closeMenu) : RaycastCatcher(Theme.Ink.WithAlpha(0.5f), closeMenu)
{
    protected override void OnEnable() => this.Listen(EventManager.OnContextualMenuOpenClose, SetActive);
}
