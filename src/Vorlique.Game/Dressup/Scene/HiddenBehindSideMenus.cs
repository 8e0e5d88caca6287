using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Fades out the controls around the model while a side menu has moved her under them.</summary>
internal sealed class HiddenBehindSideMenus : SingleTweenEffect
{
    protected override void OnEnable()
    {
        this.Listen(EventManager.OnShoppingCartMenuOpenClose, OnMenuOpenClose);
        this.Listen(EventManager.OnClothingFiltersMenuOpenClose, OnMenuOpenClose);
    }

    private void OnMenuOpenClose(bool opened)
    {
        Node.IgnoresPointer = opened;
        Play(Node.FadeTo(opened ? 0 : 1, Theme.Quick));
    }
}
