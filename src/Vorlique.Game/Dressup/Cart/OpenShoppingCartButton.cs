/*
 * Shows or hides the cart button to match the current look. Build puts the sliding button with its
 * count badge inside a fixed square that carries the component. OnEnable hides the button,
 * subscribes to look changes and refreshes once by hand, and Refresh then decides between hiding
 * it and sliding it in with a new count.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Floats beside the model while her look holds something unowned, and counts those pieces.</summary>
public sealed class OpenShoppingCartButton : Component
{
    private const float Size = 120;

    /// <summary>
    /// Hidden, the button rests 360 units to the side, three times its own size.
    /// </summary>
    private readonly AppearDisappear buyButtonAppearDisappear = new()
    {
        Speed = 0.3f,
        AnimationCurve = Ease.OutBack,
        DisappearedPosition = new Vector2(3 * Size, 0),
    };

    private NotificationIndicator notificationIndicator = null!;

    public static Node Build()
    {
        var opener = new OpenShoppingCartButton();
        var badge = NotificationIndicator.Build(NotificationIndicatorType.Text).Bind(out opener.notificationIndicator);
        var button = Kit.IconButton("Cart", Icons.Cart, () => EventManager.RequestEnableShoppingCartMenu(true), ButtonKind.Other, Size)
            .Holding(badge.CenteredOn(Anchor.TopRight, -16, -16))
            .With(opener.buyButtonAppearDisappear);
        return Kit.Layers(button).Square(Size).With(opener);
    }

    protected override void OnEnable()
    {
        buyButtonAppearDisappear.SetDisappeared();
        this.Listen(EventManager.OnLoadoutContentsChanged, Refresh);
        // The event reports only later changes, so the present look is applied here.
        Refresh(LoadoutObject.Current);
    }

    private void Refresh(LoadoutObject? look)
    {
        var button = buyButtonAppearDisappear;
        // No look is treated like a fully owned one. Resetting the position as well lets the next
        // appearance slide in from the side again.
        if (look is null || look.IsFullyOwned())
        {
            button.SetDisappeared();
            button.Node.Active = false;
            return;
        }

        button.Node.Active = true;
        button.Appear();
        notificationIndicator.ShowCount(look.GetUnownedItemCount());
    }
}
