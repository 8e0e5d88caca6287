/*
 * Stands in for an advertisement with a card that names the location and type. Either button leads
 * to CloseAd, which removes the card and passes the chosen result to the callback set beforehand;
 * without a callback the card just closes.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

/// <summary>Shows the overlay that the test ad service has in place of an advertisement.</summary>
public sealed class TestAdsController : MonoSingleton<TestAdsController>
{
    private Action<bool>? closeCallback;

    public void SetCloseCallback(Action<bool> callback) => closeCallback = callback;

    public void ShowAd(string adType, string adLocation)
    {
        Node.DestroyChildren();
        Node.Holding(
            Kit.Backdrop().Solid(),
            Kit.Card(
                    Kit.Title("Test ad"),
                    Kit.Paragraph($"Location: {adLocation}\nType: {adType}").Literal(),
                    Kit.MainButton("Completed", () => CloseAd(true)),
                    Kit.QuietButton("Not completed", () => CloseAd(false)))
                .Sized(Screen.ReferenceSize.X - 2 * Theme.Margin)
                .FitHeight());
    }

    public void CloseAd(bool completed)
    {
        // Cleared before the callback, so that a new overlay opened from within it is not removed.
        Node.DestroyChildren();
        closeCallback?.Invoke(completed);
    }
}
