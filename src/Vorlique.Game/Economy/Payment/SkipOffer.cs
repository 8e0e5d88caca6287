using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Offers to cut a wait short, for a buck or an advertisement.</summary>
internal static class SkipOffer
{
    private const int PriceInBucks = 1;

    /// <param name="locationID">Names the wait for analytics.</param>
    /// <param name="stillStands">The offer closes once this is false.</param>
    public static void Open(
        string locationID,
        string label,
        Action onPaid,
        ChooseInGamePaymentMethodPopup.PaymentStillAccepted stillStands,
        Action? onClose = null)
    {
        if (!MultiplayerController.ServerTimeIsFresh)
        {
            // After a sleep the wait may be over, though its countdown does not show it yet.
            MultiplayerController.RequireOnline();
            onClose?.Invoke();
            return;
        }

        BaseScene.Instance?.OpenPopup<ChooseInGamePaymentMethodPopup>(
            PopupNames.CHOOSE_IN_GAME_PAYMENT_METHOD_POPUP_NAME, Fill, darkenBackground: false);

        void Fill(ChooseInGamePaymentMethodPopup popup)
        {
            popup.onClose += onClose;
            popup.Setup([(ContentLockType.Bucks, PriceInBucks), (ContentLockType.Ads, 0)], locationID, label, OnPayment, stillStands);

            void OnPayment(ContentLockType method, bool paid)
            {
                if (paid)
                {
                    onPaid();
                }
                else if (method != ContentLockType.Ads)
                {
                    popup.Close();
                }
            }
        }
    }
}
