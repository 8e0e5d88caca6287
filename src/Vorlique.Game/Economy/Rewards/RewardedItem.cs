/*
 * Shows one reward as a tile with a picture, an amount or a city's name, a glow, needed stars and
 * a check mark. Build or BuildSmall creates the item and fills its view fields; Show then picks
 * the picture and label, and the other methods switch on extras that start hidden. Show also
 * stores the reward's kind, which Collect reads to choose the currency that flies, so Show has to
 * come first.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The tile of one reward. It takes the size it is given.</summary>
public sealed class RewardedItem : Component
{
    private Image icon = null!;
    private Label amountText = null!;
    private Node amountPill = null!;
    private Box glowOutline = null!;
    private Node checkMark = null!;
    private Node starsRequired = null!;
    private PulseEffect pulseEffect = null!;

    public RewardType RewardType { get; set; } = RewardType.None;

    /// <summary>
    /// The number last passed to SetNeededStars, kept as given even if it exceeds the stars drawn.
    /// </summary>
    public int TargetStars { get; private set; }

    /// <summary>
    /// Set by StartHighlighting; nothing in this class sets it back.
    /// </summary>
    public bool IsHighlighting { get; private set; }

    public Image Icon => icon;

    public Label AmountText => amountText;

    public static Node Build(out RewardedItem item)
    {
        item = new RewardedItem();
        var stars = Enumerable.Range(0, CompetitionStars.MaxStars).Select(_ => Kit.Icon(Icons.GoldStar, 30));
        var face = Kit.Layers(
            new Node("Card").Filled(Theme.White, Theme.CardRadius).Shadowed().Fill(),
            new Node("Glow").Filled(Theme.White, Theme.CardRadius).Graded(Theme.PaleGold).Bordered(Theme.Gold, 5).Fill().Hidden()
                .Bind(out item.glowOutline),
            Kit.Art(RewardType.ClothingItem.Illustration()).Fill(16).Bind(out item.icon),
            Kit.Row(Kit.Badge(fill: Theme.White).Restyled(Theme.Subheading).Padded(Insets.Symmetric(12, 2)).Bordered(Theme.Gold)
                    .Hidden()
                    .As(out item.amountPill)
                    .Bind(out item.amountText))
                .AlongBottom(offset: -16, sideMargin: -10),
            Kit.Row(0, stars).FitContent().CenteredOn(Anchor.Top).Hidden().As(out item.starsRequired),
            Kit.Emblem(Icons.Check, 56, Theme.White, Theme.Mint).CenteredOn(Anchor.TopRight, -8, -8).Hidden().As(out item.checkMark));
        return Kit.Layers(face.Fill(10).With(new PulseEffect { MaxScaleOffset = new(0.12f) }, out item.pulseEffect))
            .Named("RewardedItem")
            .With(item);
    }

    /// <summary>A tile whose label has room for a city's name.</summary>
    public static Node BuildSmall(out RewardedItem item)
    {
        // Build has to run first, because it fills the fields that the next two lines adjust.
        var tile = Build(out item).Restyled(Theme.Small);
        item.amountPill.Padded(Insets.Symmetric(8, 2));
        item.amountText.MinSize = Theme.SmallCapitals.Size;
        return tile;
    }

    /// <summary>Shows a currency amount, or the picture of something that the player does not have yet.</summary>
    public void Show(IRewardable reward)
    {
        // Stored before the cases below, so Collect knows the kind even when neither case applies
        // and the tile keeps its present picture and label.
        RewardType = reward.RewardType;
        if (reward is CurrencyReward { Pays: true } currency)
        {
            icon.Picture = RewardType.Illustration();
            SetTextWithColor($"+{currency.AmountText}", RewardType.AmountColor());
        }
        else if (!reward.IsOwned() && (reward as IDatabaseAppVersionLockable)?.CorrectVersion() != false)
        {
            // Reached by a reward not yet owned whose version check does not fail; one without
            // such a check passes, since null is not false. Without a picture of its own it keeps
            // the one on the tile.
            icon.Picture = reward.Visual ?? icon.Picture;
            // Clears an amount left by an earlier Show; a city turns the label on again with its
            // name.
            HideText();
            if (reward is CityObject city)
            {
                SetTextWithColor(city.Name, Theme.Ink);
            }
        }
    }

    public void StartHighlighting(float highlightDuration)
    {
        IsHighlighting = true;
        glowOutline.Node.Active = true;
        // Starts from transparent, so that the glow fades in even if it was fully visible before.
        glowOutline.Alpha = 0;
        glowOutline.FadeTo(1, highlightDuration);
    }

    public void SetTextWithColor(string text, Color color)
    {
        (amountText.Text, amountText.Color) = (text, color);
        // The label lies in the pill, which starts hidden, so setting the text alone would show
        // nothing.
        amountPill.Active = true;
    }

    public void HideText() => amountPill.Active = false;

    public void ShowCheckMark() => checkMark.Active = true;

    public void SetNeededStars(int starsNeeded)
    {
        TargetStars = starsNeeded;
        starsRequired.Active = true;
        foreach (var (index, star) in starsRequired.Children.Index())
        {
            // With 2 needed, the stars at index 0 and 1 stay active and the rest are hidden. Zero
            // hides them all.
            star.Active = index < starsNeeded;
        }
    }

    /// <summary>Pulses, and sends the tile's currency flying to its counter.</summary>
    public void Collect()
    {
        // The flight starts at the picture, in the kind that Show stored.
        CurrencyEffect.CreateEffect(RewardType, icon.Node);
        pulseEffect.DoPulseEffect();
    }
}
