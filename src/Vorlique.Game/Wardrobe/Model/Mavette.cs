namespace Vorlique.Game.Wardrobe;

/// <summary>The dressed model. One animation always waits in her idle chain: when one ends, the one after next is chosen.</summary>
public abstract class Mavette : Component
{
    private const int ChanceToPlayNewAnimation = 25;

    private readonly SkeletonAnimation figure = new(AssetBundleWrapper.ClothesBundle);
    private SkeletalAnimation? previousAnimation;
    private TrackEntry? nextTrack;

    /// <summary>Names the idle animation that is about to start.</summary>
    public event Action<SkeletalAnimation>? OnNewAnimationStartedPlaying;

    public AnimationState AnimationState => figure.AnimationState;

    public Skeleton Skeleton => figure.Skeleton;

    protected Outfit Outfit { get; set; } = new();

    /// <summary>Names one replaced entry of one item's skin.</summary>
    public static string ConstructAttachmendId(ClothingObject item, SpineAttachmentInfo info) =>
        FormattableString.Invariant($"{item.Id}{info.SkinSlotName}");

    public List<ClothingObject> GetDistinctClothes() => Outfit.GetDistinctClothes();

    public bool IsClothingObjectCurrentlyEquipped(ClothingObject item) => Outfit.IsClothingObjectCurrentlyEquipped(item);

    /// <summary>A node that draws her. Her drawing is fitted into its rectangle.</summary>
    public Node CreateNode() => new Node("Mavette").With(figure).With(this);

    /// <summary>Shows <see cref="Outfit"/> as it is now.</summary>
    protected void EquipClothes()
    {
        var skin = CombinedSkin.Compose(GetDistinctClothes());
        ClothesUnloader.Exchange(this, Skeleton.Skin, skin);
        Skeleton.SetSkin(skin);
        CheckShoes();
    }

    protected override void OnWake() => CheckShoes();

    protected override void OnResized() => CheckShoes();

    protected override void OnDestroy() => ClothesUnloader.Exchange(this, Skeleton.Skin, null);

    /// <summary>Plays one animation now and another after it; <paramref name="schedule"/> goes on from there.</summary>
    protected void StartChain(SkeletalAnimation first, SkeletalAnimation second, Action<TrackEntry> schedule)
    {
        AnimationState.SetAnimation(first, loop: false).Complete += schedule;
        nextTrack = AnimationState.AddAnimation(second, loop: false);
    }

    protected void QueueAhead(SkeletalAnimation animation, Action<TrackEntry> schedule)
    {
        var starting = nextTrack!;
        starting.Complete += schedule;
        OnNewAnimationStartedPlaying?.Invoke(starting.Animation);
        nextTrack = AnimationState.AddAnimation(animation, loop: true);
    }

    protected void ScheduleMainAnimation(TrackEntry ended)
    {
        ended.Complete -= ScheduleMainAnimation;
        var staysCalm = Dice.Range(1, 100) > ChanceToPlayNewAnimation;
        QueueAhead(Dice.Pick(MavetteAnimations.MainIdles), staysCalm ? ScheduleMainAnimation : ScheduleRandomAnimation);
    }

    protected virtual void ScheduleRandomAnimation(TrackEntry ended)
    {
        ended.Complete -= ScheduleRandomAnimation;
        previousAnimation = Dice.Pick([.. MavetteAnimations.OccasionalIdles.Where(idle => idle != previousAnimation)]);
        QueueAhead(previousAnimation, ScheduleMainAnimation);
    }

    /// <summary>Heels shift her on top of wherever her node is placed, so she always comes down to the same spot.</summary>
    private void CheckShoes()
    {
        var heel = Outfit[ClothingType.Shoes] is ShoesClothingObject shoes ? shoes.AdjustModelHeight : 0;
        Node.Shift = new Vector2(0, heel * figure.ModelScale);
    }
}
