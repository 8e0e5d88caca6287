/*
 * Builds the shop's page: a bar with title, tabs and close button above a scrolling column of the
 * sale and one section per wallet. Building a section also records it in the sections field,
 * through which the popup later shows, hides, scrolls to and pulses it.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class IAPShopPopup
{
    public static Node Build()
    {
        var popup = new IAPShopPopup();
        var content = Kit.Column(40,
            [IAPPopupDiscountedItemsController.Build().As(out popup.saleSection), .. Wallet.All.Select(popup.BuildSection)]);
        // The labels must keep the order of the Tab values, because ShowTab casts the index it
        // receives: "Money" is index 2, Currencies.
        var tabs = Kit.Tabs(popup.ShowTab, "All", "Sale", "Money").Flexible().Bind(out popup.tabs);
        var page = Kit.Column(16,
            Kit.Row(Kit.Title("Shop"), tabs, Kit.CloseButton(popup.Close)).Padded(new Insets(48, 24, 48, 0)),
            Kit.ScrollDown(content.Padded(new Insets(48, 16, 48, 48))).Flexible().Bind(out popup.scroll));
        return Kit.Overlay(popup, Kit.Layers(Kit.Backdrop().Solid(), page.Fill(StandardScene.BarInsets)).Fill());
    }

    private Node BuildSection(Wallet wallet)
    {
        var currency = wallet.Currency;
        var heading = Kit.Row(
            Kit.Icon(currency.Illustration(), 168),
            Kit.Column(0, Kit.Heading(currency.ToString()).AlignedLeft(), Kit.Caption(PurposeOf(currency)).AlignedLeft()).Flexible());
        // Advertisement offers come before exchanges in a section. A currency with neither still
        // gets its heading.
        var forAds = ShopTable.Instance.AdOffers.Where(offer => offer.Reward.Type == currency).Select(IAPRewardForAdBucksView.Build);
        var forBucks = ShopTable.Instance.Exchanges.Where(offer => offer.Reward.Type == currency).Select(ConvertCurrency.Build);
        var pulse = new LoopingPulseEffect { MaxScaleOffset = new(0.025f), MinScaleOffset = default, ScaleDownTimer = 0.5f };
        var root = Kit.Column(16, [heading, .. forAds, .. forBucks])
            .Named($"{currency} section")
            .Padded(24)
            .Filled(currency.Paper(), 48)
            .Bordered(Theme.White, 6)
            .With(pulse);
        // Keyed by currency, so that a suggested currency leads straight to its section.
        sections[currency] = new Section(root, pulse);
        return root;
    }

    /// <summary>
    /// The last case catches every other currency, so a new wallet that is not for the wheel needs
    /// a line of its own.
    /// </summary>
    private static string PurposeOf(RewardType currency) => currency switch
    {
        RewardType.Coins => "For everyday fashion finds.",
        RewardType.Bucks => "For the finest pieces, and for skipping a wait.",
        RewardType.Cherries => "For entry fees. Voting earns them too.",
        _ => "Each one spins the Wheel of Fortune.",
    };
}
