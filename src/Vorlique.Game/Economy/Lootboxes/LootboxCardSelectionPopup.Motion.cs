/*
 * Moves the box and its envelopes through one round of choosing, as coroutines that the rest of
 * the popup starts with Run. OfferEnvelopes brings the box in and deals the envelopes onto the
 * table; Pick lifts one and sends the others back. Both hold the step at Moving until the tweens
 * have come to rest, so clicks in between do nothing.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class LootboxCardSelectionPopup
{
    private const float ScaleInBox = 0.8f;
    private const float ScaleOnTable = 0.92f;
    private const float ScaleInHand = 1.35f;
    private const float CardFadeSeconds = 0.65f;

    private static readonly Vector2 BoxOutside = new(0, -420);
    private static readonly Vector2 BoxInside = new(0, 330);

    /// <summary>
    /// The three tweens share one delay and length, so the returned move stands for the whole
    /// motion and a caller may chain on its end.
    /// </summary>
    private static Tween Carry(Node envelope, Vector2 position, float angle, float scale, float seconds, float delay = 0)
    {
        envelope.RotateTo(angle, seconds).After(delay).Eased(Ease.InOutQuad);
        envelope.ScaleTo(scale, seconds).After(delay).Eased(Ease.InOutSine);
        return envelope.MoveTo(position, seconds).After(delay).Eased(Ease.InOutQuad);
    }

    private void ReturnToBox()
    {
        // The index is taken after the filter, so the stagger has no gap where the picked envelope
        // was.
        foreach (var (index, envelope) in envelopes.Where(envelope => envelope != picked).Index())
        {
            Carry(envelope.Node, Vector2.Zero, 0, ScaleInBox, 0.5f, delay: 0.1f * index);
        }
    }

    private IEnumerable<Wait> OfferEnvelopes(float delay, bool isOpen)
    {
        yield return Wait.Seconds(delay);
        yield return SlideBox(BoxInside, 0.75f, Ease.OutQuad);
        if (!isOpen)
        {
            lootboxView.PlayOpenBoxAnimation();
            yield return Wait.Until(() => !lootboxView.IsAnimating);
        }

        foreach (var (index, envelope) in envelopes.Index())
        {
            // The envelopes stay children of the holder, which travels with the box, so the table
            // place is converted only once the box has stopped.
            var place = lootboxView.EnvelopesHolder.WorldToLocal(table.LocalToWorld(PlaceOnTable(index)));
            Carry(envelope.Node, place, 90, ScaleOnTable, 0.75f, delay: 0.35f * index);
            // Each sound falls as the next envelope sets off: the first plays at 0.35 s, though
            // its envelope lands at 0.75 s.
            Tween.Delay(Node, 0.35f * (index + 1), () => SoundManager.Instance.Play(Sound.DailyRewardEnvelopePlaced));
        }

        yield return UntilEnvelopesRest();
        Await(Step.Picking, "Pick an envelope");
    }

    private IEnumerable<Wait> Pick(EnvelopeView envelope)
    {
        Await(Step.Moving);
        picked = envelope;
        SoundManager.Instance.Play(Sound.DailyRewardEnvelopePick);
        // Off the holder, the picked envelope stays behind when the box slides out below.
        picked.Node.SetParent(table, keepWorldPlacement: true);
        Carry(picked.Node, Vector2.Zero, 0, ScaleInHand, 0.35f).Then(picked.ShakeEnvelope);
        ReturnToBox();
        SoundManager.Instance.Play(Sound.DailyRewardEnvelopeUnpick);
        yield return UntilEnvelopesRest();
        Await(Step.Opening, "Tap to open it!");
        yield return SlideBox(BoxOutside, 0.5f, Ease.InQuad);
    }

    private Wait UntilEnvelopesRest() => Wait.Until(() => !envelopes.Exists(envelope => Tween.IsRunning(envelope.Node)));

    private Wait SlideBox(Vector2 position, float seconds, Ease ease)
    {
        SoundManager.Instance.Play(Sound.DailyRewardLootBoxSlideInOut);
        boxCarrier.MoveTo(position, seconds).Eased(ease);
        return Wait.Seconds(seconds);
    }

    // Two to a row, a last odd one in the middle.
    private Vector2 PlaceOnTable(int index)
    {
        // With three envelopes there are two rows: index 0 lies at (-170, 230), index 1 at (170,
        // 230), and index 2, alone in its row, at (0, -230).
        var (row, rows) = (index / 2, (envelopes.Count + 1) / 2);
        var inRow = Math.Min(2, envelopes.Count - 2 * row);
        return new Vector2(340 * (index % 2 - (inRow - 1) / 2f), 460 * ((rows - 1) / 2f - row));
    }
}
