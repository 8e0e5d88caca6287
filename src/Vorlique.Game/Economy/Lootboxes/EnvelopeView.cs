/*
 * Shows a prize card inside an envelope, shakes it, and opens it in two chained clips that report
 * their progress through events. Build must run first, as it fills the card and the animator that
 * the other methods use. A tap just calls onClick; the opening starts when OpenEnvelope is called.
 * The events then come in the order opened, card in full view, disappeared.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>A sealed envelope with a prize card inside.</summary>
/// <param name="place">Its index in the box's table.</param>
public sealed class EnvelopeView(int place, CurrencyReward reward) : Component
{
    private const string ShakeClip = "Envelope_shake";
    private const string OpenClip = "OpenEnvelope";
    private const string DisappearClip = "Envelope_disappear";
    /// <summary>
    /// Used both for the card's scale at Build and for the start of its growth, so that the card
    /// does not jump in size.
    /// </summary>
    private const float CardScaleInside = 0.42f;

    private Animator animator = null!;
    private Node prizeCard = null!;

    public event Action? OnEnvelopeOpened;

    public event Action? OnPrizeCardInFullView;

    public event Action? OnEnvelopeDisappeared;

    public int Place => place;

    public CurrencyReward Reward => reward;

    public Node PrizeCard => prizeCard;

    public Node Build(Action<EnvelopeView> onClick)
    {
        var back = Kit.Art(EconomyArt.Load("envelope/back")).Fill();
        var front = Kit.Art(EconomyArt.Load("envelope/front")).Fill();
        var flap = Kit.Art(EconomyArt.Load("envelope/flap")).Sized(440, 220).At(Anchor.Top, 0, -2);
        prizeCard = Economy.PrizeCard.Build(reward).Hidden().Set(card => card.Scale = new Vector2(CardScaleInside));
        // The card lies between back and front, which makes it look tucked inside.
        var body = Kit.Layers(back, prizeCard, front, flap).Named("Envelope").Fill().Tappable(() => onClick(this));
        animator = new Animator(Shaking(body), Opening(flap), Disappearing([back, front, flap]));
        return Kit.Layers(body).Sized(440, 300).With(animator).With(this);
    }

    public void ShakeEnvelope() => animator.Play(ShakeClip);

    public void OpenEnvelope()
    {
        prizeCard.Active = true;
        // The shake may be cut off at an angle, and neither of the following clips sets the body's
        // rotation.
        prizeCard.Parent!.Rotation = 0;
        animator.Play(OpenClip);
    }

    private static Clip Shaking(Node body) => new Clip(ShakeClip, 1.3f) { Loops = true }
        .Track(angle => body.Rotation = angle, (0, 0), (0.08f, 5), (0.2f, -5), (0.32f, 4), (0.44f, -2), (0.52f, 0));

    /// <summary>
    /// Scaling the flap from 1 to -1 folds it upwards. At the end it moves to index 1, just after
    /// the back and before the card, so that the card can rise in front of it.
    /// </summary>
    private Clip Opening(Node flap) => new Clip(OpenClip, 0.4f) { Next = DisappearClip }
        .Track(fold => flap.Scale = new Vector2(1, fold), (0, 1), (0.4f, -1))
        .Mark(0.4f, () => flap.SiblingIndex = 1)
        .Mark(0.4f, () => OnEnvelopeOpened?.Invoke());

    /// <summary>
    /// The card rises by 200 and returns while the paper slides away and fades, gone by 0.65
    /// seconds. The card peaks at 1.06 at 0.8 seconds, when it is reported in full view, and
    /// settles at 1.
    /// </summary>
    private Clip Disappearing(List<Node> paper) => new Clip(DisappearClip, 1.2f)
        .Track(y => prizeCard.Y = y, (0, 0), (0.4f, 200), (0.85f, 0))
        .Track(scale => prizeCard.Scale = new Vector2(scale), (0.35f, CardScaleInside), (0.8f, 1.06f), (1, 1))
        .Track(y => paper.ForEach(part => part.Shift = new Vector2(0, y)), (0.1f, 0), (0.7f, -520))
        .Track(opacity => paper.ForEach(part => part.Opacity = opacity), (0.35f, 1), (0.65f, 0))
        .Mark(0.8f, () => OnPrizeCardInFullView?.Invoke())
        .Mark(1.2f, () => OnEnvelopeDisappeared?.Invoke());
}
