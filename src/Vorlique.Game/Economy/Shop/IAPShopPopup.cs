/*
 * Runs the shop: its tabs, its sections and the way it points out a currency. Open makes sure the
 * shop is showing and leaves a suggestion, which the next OnFrame picks up and clears. Suggest
 * then reveals the section, scrolls to it and lets it pulse for a while. The sections dictionary,
 * filled while Build runs, is what the tabs, the suggestion and the pulse all work from.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The shop: today's discounted clothes, and a section of ways to get each currency.</summary>
public sealed class IAPShopPopup : Popup
{
    /// <summary>
    /// How long a suggested section pulses, counted from the end of the scroll.
    /// </summary>
    private const float SuggestionSeconds = 10;

    private readonly Dictionary<RewardType, Section> sections = [];
    private ScrollView scroll = null!;
    private TabStrip tabs = null!;
    private Node saleSection = null!;
    /// <summary>
    /// A request waiting for the next frame; None means there is none. A later request in the same
    /// frame replaces it.
    /// </summary>
    private RewardType suggestion = RewardType.None;
    /// <summary>
    /// Handle of the timer that ends the pulse, kept so that a new suggestion can cancel it.
    /// </summary>
    private int pulseStop;

    /// <summary>
    /// The order must match the labels given to Kit.Tabs in Build, since ShowTab casts the tab's
    /// index to this type.
    /// </summary>
    private enum Tab
    {
        All,
        Sale,
        Currencies,
    }

    public static Node Build()
    {
        var popup = new IAPShopPopup();
        // Each call of BuildSection also enters its section in the dictionary, so all of them are
        // known once the column is built.
        var content = Kit.Column(40,
            [IAPPopupDiscountedItemsController.Build().As(out popup.saleSection), .. Wallet.All.Select(popup.BuildSection)]);
        var tabs = Kit.Tabs(popup.ShowTab, "All", "Sale", "Money").Flexible().Bind(out popup.tabs);
        var page = Kit.Column(16,
            Kit.Row(Kit.Title("Shop"), tabs, Kit.CloseButton(popup.Close)).Padded(new Insets(48, 24, 48, 0)),
            Kit.ScrollDown(content.Padded(new Insets(48, 16, 48, 48))).Flexible().Bind(out popup.scroll));
        popup.scroll.Scrolled += ToastSystem.Hide; // A message on an offer would come to lie on others.
        // Leaves room at the bottom for the tab bar, or none in a scene without one.
        var bars = StandardScene.BarInsets with { Bottom = BottomMenu.Instance is null ? 0 : BottomMenu.BottomMenuHeight };
        return Kit.Overlay(popup, Kit.Layers(Kit.Backdrop().Solid(), page.Fill(bars)).Fill());
    }

    /// <summary>Opens the shop in place of all other popups, unless it is open, and leads the eye to a currency if one is given.</summary>
    public static void Open(RewardType suggestion = RewardType.None)
    {
        if (BaseScene.Instance is not { } scene)
        {
            return;
        }

        // A shop that is already open is kept, with its tab and scroll position, and only receives
        // the suggestion.
        if (scene.GetActivePopupOfType<IAPShopPopup>() is null)
        {
            scene.CloseAllPopups();
            scene.OpenPopup<IAPShopPopup>(PopupNames.IAP_SHOP_POPUP_NAME, darkenBackground: false, fullscreenBlock: false);
        }

        // Looked up again to reach the popup just opened as well as one open before; if there is
        // none, the suggestion is dropped.
        scene.GetActivePopupOfType<IAPShopPopup>()?.InitiateSuggestedShopItem(suggestion);
    }

    /// <summary>Scrolls to a currency's section in the next frame, and makes it pulse.</summary>
    public void InitiateSuggestedShopItem(RewardType currency) => suggestion = currency;

    protected override void OnFrame()
    {
        // The player's hand goes before a scroll under way, which would otherwise pull against it.
        if (scroll.IsInHand)
        {
            Tween.CancelAll(scroll.Content);
        }

        // A currency without a section finds nothing here, and its request is cleared below all
        // the same.
        if (sections.TryGetValue(suggestion, out var section))
        {
            Suggest(section);
        }

        // Cleared in every frame, so that one request scrolls once and not again and again.
        suggestion = RewardType.None;
    }

    private static string PurposeOf(RewardType currency) => currency switch
    {
        RewardType.Coins => "For everyday fashion finds.",
        RewardType.Bucks => "For the finest pieces, and for skipping a wait.",
        RewardType.Cherries => "For entry fees. Voting earns them too.",
        _ => "Each one spins the Wheel of Fortune.",
    };

    private void ShowTab(int index)
    {
        // All shows both kinds of section, Sale only the sale, and Currencies only the wallets'
        // sections.
        saleSection.Active = (Tab)index != Tab.Currencies;
        foreach (var section in sections.Values)
        {
            section.Root.Active = (Tab)index != Tab.Sale;
        }

        scroll.NormalizedPosition = 1;
    }

    private void Suggest(Section section)
    {
        // The Sale tab hides the currency sections, so All is chosen first. This comes before the
        // measuring because a change of tab also moves the scroll position.
        if (!section.Root.Active)
        {
            tabs.Select((int)Tab.All);
        }

        // Ends an earlier suggestion's pulse and its timer, so that one section at most draws the
        // eye.
        StopAllPulsers();
        // Sections just shown may not have their places yet, and the next line reads them.
        scroll.Content.LayoutNow();
        // The distance from the content's top to the section, less half the view. With the top at
        // 1000, the section at -200 and a view 800 high, it is 1000 + 200 - 400 = 800. The clamp
        // below turns that into 700 if the range ends there, and a negative result for a section
        // near the top into 0.
        var centred = scroll.Content.Rect.Top - section.Root.LocalPosition.Y - scroll.Node.Height / 2;
        Tween.CancelAll(scroll.Content);
        Tween.Value(scroll.Content, scroll.Offset, Math.Clamp(centred, 0, scroll.Range), 0.5f, offset => scroll.Offset = offset)
            .Eased(Ease.InOutSine)
            .Then(() =>
            {
                // Waits for the scroll to end, so that the pulse starts when the section is in
                // view.
                section.Pulse.DoLoopingPulseEffect();
                pulseStop = Tween.Delay(Node, SuggestionSeconds, StopAllPulsers);
            });
    }

    private void StopAllPulsers()
    {
        // Without this, a timer from an earlier suggestion would cut the next one short: a new
        // pulse begun 6 seconds into the old one would end after 4.
        Tween.Cancel(pulseStop);
        foreach (var section in sections.Values)
        {
            section.Pulse.Stop();
        }
    }

    private Node BuildSection(Wallet wallet)
    {
        // The wallet's currency decides everything in the section: its heading, its colour, its
        // offers and its key in the dictionary.
        var currency = wallet.Currency;
        var heading = Kit.Row(
            Kit.Icon(currency.Illustration(), 168),
            Kit.Column(0, Kit.Heading(currency.ToString()).AlignedLeft(), Kit.Caption(PurposeOf(currency)).AlignedLeft()).Flexible());
        var forAds = ShopTable.Instance.AdOffers.Where(offer => offer.Reward.Type == currency).Select(IAPRewardForAdBucksView.Build);
        var forBucks = ShopTable.Instance.Exchanges.Where(offer => offer.Reward.Type == currency).Select(ConvertCurrency.Build);
        var pulse = new LoopingPulseEffect { MaxScaleOffset = new(0.025f), MinScaleOffset = default, ScaleDownTimer = 0.5f };
        var root = Kit.Column(16, [heading, .. forAds, .. forBucks])
            .Named($"{currency} section")
            .Padded(24)
            .Filled(currency.Paper(), 48)
            .Bordered(Theme.White, 6)
            .With(pulse);
        sections[currency] = new Section(root, pulse);
        return root;
    }

    /// <summary>
    /// Pairs the node that the tabs show or hide with the effect that a suggestion starts.
    /// </summary>
    private sealed record Section(Node Root, LoopingPulseEffect Pulse);
}
