using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Offers to cut a wait short, for a buck or an advertisement.</summary>
internal static class SkipOffer
{
    private const int PriceInBucks = 1;

    /// <param name="locationID">Names the wait for analytics.</param>
    /// <param name="effect">What she pays for, as in "Your results come 2h sooner."</param>
    /// <param name="skip">Ends the wait, once it is paid for.</param>
    /// <param name="goOn">What she waits for.</param>
    /// <param name="stillStands">The offer closes once this is false.</param>
    public static async Task Open(
        string locationID,
        string label,
        Func<string> effect,
        Action skip,
        Action goOn,
        ChooseInGamePaymentMethodPopup.PaymentStillAccepted stillStands,
        Action? onClose = null)
    {
        if (!await MultiplayerController.RequireFreshTime())
        {
            onClose?.Invoke();
            return;
        }

        if (!stillStands())
        {
            // She has slept through the rest of the wait.
            goOn();
            return;
        }

        BaseScene.Instance?.OpenPopup<ChooseInGamePaymentMethodPopup>(
            PopupNames.CHOOSE_IN_GAME_PAYMENT_METHOD_POPUP_NAME, Fill, darkenBackground: false);

        void Fill(ChooseInGamePaymentMethodPopup popup)
        {
            popup.onClose += onClose;
            popup.Effect = effect;
            popup.Setup([(ContentLockType.Bucks, PriceInBucks), (ContentLockType.Ads, 0)], locationID, label, OnPayment, stillStands);

            void OnPayment(ContentLockType method, bool paid)
            {
                if (paid)
                {
                    skip();
                    goOn();
                }
                else if (method != ContentLockType.Ads)
                {
                    popup.Close();
                }
            }
        }
    }
}
