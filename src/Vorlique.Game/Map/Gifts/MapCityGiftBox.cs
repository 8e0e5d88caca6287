/*
 * Shows a city's gift on the map and plays its collection. Build makes the view, which then
 * listens for unlocks, to start the idle clip, and for the player's moves, to shift the box aside.
 * A tap either explains what is missing or runs on through Open and Present to a rewards popup,
 * whose click claims the gift. Once the claim is final, the box shrinks and the node is switched
 * off. The clicked flag spans that whole path, so further taps do nothing until the alert's or the
 * popup's callback resets it.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>A city's gift on the map, until it is collected.</summary>
public sealed class MapCityGiftBox(MapCityLootboxObject lootboxObject) : Component
{
    private const string GIFTBOX_ACTIVE_ANIM_NAME = "GiftBox_active";
    private const string GIFTBOX_OPEN_TO_COLLECT_ANIM_NAME = "GiftBox_openToCollect";
    private const float RoomForPlayer = 24;

    private Node giftBox = null!;
    private Animator giftBoxAnimator = null!;
    private PulseEffect giftBoxPulseEffect = null!;
    private bool clicked;

    private CityObject City => lootboxObject.CityThatMustBeUnlocked;

    public static Node Build(MapCityLootboxObject gift)
    {
        var view = new MapCityGiftBox(gift);
        var lid = Kit.Art(gift.Lid).Sized(104, 48).At(Anchor.Bottom, y: 51);
        // The pairs read as time and height: the lid hops 16 units at 1.2 s and 6 units at 1.55 s,
        // then rests from 1.7 s until the 2 s clip repeats.
        var waiting = new Clip(GIFTBOX_ACTIVE_ANIM_NAME, 2) { Loops = true }
            .Track(rise => lid.Shift = new Vector2(0, rise), (1, 0), (1.2f, 16), (1.4f, 0), (1.55f, 6), (1.7f, 0));
        var opening = new Clip(GIFTBOX_OPEN_TO_COLLECT_ANIM_NAME, 0.5f)
            .Track(rise => lid.Shift = new Vector2(0.5f * rise, rise), (0, 0), (0.5f, 60))
            .Track(angle => lid.Rotation = angle, (0, 0), (0.5f, -30))
            .Mark(0, () => view.Node.Find<ParticleEmitter>()!.Burst(20));
        // This inner box is what moves, shrinks and takes the taps, while the node around it stays
        // on the city's position; offsets can therefore be given relative to the city.
        view.giftBox = Kit.Layers(Kit.Art(gift.Visual).Sized(96, 60).At(Anchor.Bottom), lid, Kit.Sparkles())
            .Named($"{view.City.Name} gift")
            .Square(104)
            .CenteredOn(Anchor.Center, gift.Offset.X, gift.Offset.Y)
            .With(new Animator(waiting, opening), out view.giftBoxAnimator)
            .With(new PulseEffect { MaxScaleOffset = new Vector2(0.15f) }, out view.giftBoxPulseEffect)
            .With(new Button(view.OnPointerClick));
        return Kit.Layers(view.giftBox).Named("GiftBox").StandingAt(view.City.Position).With(view);
    }

    protected override void OnEnable()
    {
        // A plain C# event keeps its handler until OnDisable takes it off, so the two lines must
        // stay paired.
        lootboxObject.OnLootboxClaimFinalized += OnLootboxClaimFinalized;
        this.Listen(EventManager.OnNewCityUnlocked, _ => EvaluateActiveAnimationState());
        this.Listen(CityObject.OnCurrentCityObjectChanged, OnCurrentCityObjectChanged);
        EvaluateActiveAnimationState();
    }

    /// <summary>
    /// Places the box for the city the player is already in, without waiting for a change.
    /// </summary>
    protected override void OnFirstFrame() => OnCurrentCityObjectChanged(CityObject.CurrentlyAt);

    protected override void OnDisable()
    {
        lootboxObject.OnLootboxClaimFinalized -= OnLootboxClaimFinalized;
        Tween.CancelAll(giftBox);
    }

    private void EvaluateActiveAnimationState()
    {
        // Testing Current keeps a repeated call from restarting the idle clip or cutting into the
        // opening one.
        if (!City.Locked && giftBoxAnimator.Current is null)
        {
            giftBoxAnimator.Play(GIFTBOX_ACTIVE_ANIM_NAME);
        }
    }

    // The marker grows while the player is in the city, and the box steps aside.
    private void OnCurrentCityObjectChanged(CityObject? city)
    {
        // The box steps further out on the side where it already stands: with an X offset of -60
        // the step is -24 and the target -84. When the player is elsewhere the step is 0, which
        // brings the box back to its own offset.
        var aside = new Vector2(city == City ? MathF.CopySign(RoomForPlayer, lootboxObject.Offset.X) : 0, 0);
        giftBox.MoveTo(lootboxObject.Offset + aside, 0.25f).Eased(Ease.InOutSine);
    }

    private void OnPointerClick()
    {
        if (clicked || lootboxObject.IsClaimed)
        {
            return;
        }

        clicked = true;
        giftBoxPulseEffect.DoPulseEffect();
        SoundManager.Instance.Play(Sound.GiftClick0);
        if (!lootboxObject.IsOwned())
        {
            ExplainCondition();
            return;
        }

        Notifications.Instance?.Hide();
        CityObject.CurrentlySelected = null;
        EventManager.RequestCameraFollowTransform(giftBox, MapCameraMovementSettings.OffsetWhenFocusingMapGiftBox);
        Tween.Delay(Node, 0.5f, Open);
    }

    private void ExplainCondition() => AlertPopup.Show(
        "GIFT", $"{(City.Locked ? "Unlock and travel" : "Travel")} to {City.Name} to collect this gift!", () => clicked = false);

    private void Open()
    {
        giftBoxAnimator.Play(GIFTBOX_OPEN_TO_COLLECT_ANIM_NAME);
        SoundManager.Instance.Play(Sound.GiftOpen);
        RewardsPopup.Open("Collect Your Prize!", lootboxObject.Rewards, Present, darkenBackground: false);
    }

    private void Present(RewardsPopup popup)
    {
        popup.CloseDelay = 1;
        popup.onClose += () => clicked = false;
        // Reward checks IsClaimed itself, so a second call gives nothing more.
        popup.ActionOnClick = () =>
        {
            lootboxObject.Reward();
            popup.Close();
            EventManager.RequestCameraFollowTransform(City.MapButton?.Node, MapCameraMovementSettings.OffsetWhenFocusingCity);
            EventManager.MapCityGiftBoxCollected(lootboxObject);
        };
    }

    /// <summary>
    /// Switching the node off waits for the shrink to end, because OnDisable cancels the box's
    /// tweens.
    /// </summary>
    private void OnLootboxClaimFinalized() => giftBox.ScaleTo(0, 0.75f).Eased(Ease.InBack).Then(() => Node.Active = false);
}
