using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The shop: today's discounted clothes, and a section of ways to get each currency.</summary>
public sealed partial class IAPShopPopup : Popup
{
    private const float SuggestionSeconds = 10;

    private readonly Dictionary<RewardType, Section> sections = [];
    private ScrollView scroll = null!;
    private TabStrip tabs = null!;
    private Node saleSection = null!;
    private RewardType suggestion = RewardType.None;
    private int pulseStop;

    private enum Tab
    {
        All,
        Sale,
        Currencies,
    }

    /// <summary>Opens the shop in place of all other popups, unless it is open, and leads the eye to a currency if one is given.</summary>
    public static void Open(RewardType suggestion = RewardType.None)
    {
        if (BaseScene.Instance is not { } scene)
        {
            return;
        }

        if (scene.GetActivePopupOfType<IAPShopPopup>() is null)
        {
            scene.CloseAllPopups();
            scene.OpenPopup<IAPShopPopup>(PopupNames.IAP_SHOP_POPUP_NAME, darkenBackground: false, fullscreenBlock: false);
        }

        scene.GetActivePopupOfType<IAPShopPopup>()?.InitiateSuggestedShopItem(suggestion);
    }

    /// <summary>Scrolls to a currency's section in the next frame, and makes it pulse.</summary>
    public void InitiateSuggestedShopItem(RewardType currency) => suggestion = currency;

    protected override void OnFrame()
    {
        if (scroll.IsInHand)
        {
            Tween.CancelAll(scroll.Content);
        }

        if (sections.TryGetValue(suggestion, out var section))
        {
            Suggest(section);
        }

        suggestion = RewardType.None;
    }

    private void ShowTab(int index)
    {
        saleSection.Active = (Tab)index != Tab.Currencies;
        foreach (var section in sections.Values)
        {
            section.Root.Active = (Tab)index != Tab.Sale;
        }

        scroll.NormalizedPosition = 1;
    }

    private void Suggest(Section section)
    {
        if (!section.Root.Active)
        {
            tabs.Select((int)Tab.All);
        }

        StopAllPulsers();
        scroll.Content.LayoutNow();
        var centred = scroll.Content.Rect.Top - section.Root.LocalPosition.Y - scroll.Node.Height / 2;
        Tween.CancelAll(scroll.Content);
        Tween.Value(scroll.Content, scroll.Offset, Math.Clamp(centred, 0, scroll.Range), 0.5f, offset => scroll.Offset = offset)
            .Eased(Ease.InOutSine)
            .Then(() =>
            {
                section.Pulse.DoLoopingPulseEffect();
                pulseStop = Tween.Delay(Node, SuggestionSeconds, StopAllPulsers);
            });
    }

    private void StopAllPulsers()
    {
        Tween.Cancel(pulseStop);
        foreach (var section in sections.Values)
        {
            section.Pulse.Stop();
        }
    }

    private sealed record Section(Node Root, LoopingPulseEffect Pulse);
}
