/*
 * Lists the gallery pages for the privacy and consent popups, which need a player on her first
 * run, and for the four house ads, which ShowCard brings up by number.
 */
using Vorlique.Game.Ads;

namespace Vorlique.Tools;

internal sealed class AdsGallery : IGallery
{
    private static readonly PlayerOptions FirstStart = new() { FirstRun = true, WaitsForLoading = false };

    public IEnumerable<GalleryPage> Pages =>
    [
        new("PrivacyPolicyPopup", player => player.Sees("Accept")) { Options = FirstStart },
        new("AdsConsentPopup", player => player.Tap("Accept")) { Options = FirstStart },
        new("PolicyViewerPopup", player => player.Tap("Read the privacy policy")) { Options = FirstStart },
        new("HouseAd-wardrobe", player => ShowCard(player, 0)),
        new("HouseAd-travel", player => ShowCard(player, 1)) { Seconds = 4 },
        new("HouseAd-competition", player => ShowCard(player, 2)),
        new("HouseAd-wheel", player => ShowCard(player, 3)) { Seconds = 4 },
    ];

    private static void ShowCard(Player player, int card)
    {
        player.Do(() => Preferences.SetInt(HouseAdPlayer.NextCardKey, card));
        // The condition itself asks for the ad, so the request is repeated until ShowAd returns
        // true; the card has to be stored before the first try.
        player.Until(() => AdServices.ShowAd(AdLocation.KEYWORD_REWARD_COINS, null));
    }
}
