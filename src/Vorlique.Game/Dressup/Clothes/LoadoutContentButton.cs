/*
 * Builds a tile from a lock icon and a caption. Build binds both fields, so it has to run before a
 * lock is displayed or the button is reset. A reset goes through the same display method, with no
 * lock and an empty label.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The tile of a whole look, with a plain label and the icon of its lock.</summary>
public sealed class LoadoutContentButton(Action onClick) : ContentButton
{
    private Image lockIcon = null!;
    private Label text = null!;

    public Node Build() => Attach(Kit.Row(8, Kit.Icon(null).Bind(out lockIcon), Kit.Caption().Literal().Bind(out text)).Padded(Theme.Gap));

    public void DisplayButtonLock(ContentLockType type, string label)
    {
        // Any other lock type hides the icon, though its picture and the label are still set.
        lockIcon.Node.Active = type is ContentLockType.Coins or ContentLockType.Bucks or ContentLockType.Ads;
        lockIcon.Picture = ContentLockTypeAndSpriteList.SpriteOf(type);
        lockIcon.Color = type == ContentLockType.Ads ? Theme.Rose : Theme.White;
        text.Text = label;
    }

    public override void ResetButton()
    {
        base.ResetButton();
        DisplayButtonLock(ContentLockType.None, "");
    }

    public override void InvokeActionOnClick() => onClick();
}
