namespace Vorlique.Game.Wardrobe;

/// <summary>The model of every screen that only shows a look. All draw their idles from one bag, so as not to move in step.</summary>
public sealed class SimpleMavette : Mavette
{
    private static readonly List<SkeletalAnimation> IdlesNotYetPlayed = [];

    /// <summary>False makes her breathe calmly instead of striking poses.</summary>
    public bool StartWithRandomAnimations { get; init; } = true;

    public void LoadWholeSkin(IEnumerable<ClothingObject> clothes)
    {
        Outfit = Outfit.Of(clothes);
        EquipClothes();
    }

    /// <summary>Plays an animation once. Then she loops the second one for good or, without one, goes back to idling.</summary>
    public void PlayAnimation(SkeletalAnimation animation, SkeletalAnimation? loopingAnimation = null)
    {
        if (loopingAnimation is null)
        {
            StartChain(animation, GetRandomNonRepeatingAnimation(), ScheduleRandomAnimation);
            return;
        }

        AnimationState.SetAnimation(animation, loop: false);
        AnimationState.AddAnimation(loopingAnimation, loop: true);
    }

    protected override void OnFirstFrame()
    {
        if (AnimationState.Current is not null)
        {
            return;
        }

        if (StartWithRandomAnimations)
        {
            PlayAnimation(GetRandomNonRepeatingAnimation());
            return;
        }

        var calm = MavetteAnimations.MainIdles[0];
        AnimationState.SetAnimation(calm, loop: true);
        AnimationState.Update(Dice.Range(0, calm.Duration / 2));
    }

    protected override void ScheduleRandomAnimation(TrackEntry ended)
    {
        ended.Complete -= ScheduleRandomAnimation;
        QueueAhead(GetRandomNonRepeatingAnimation(), ScheduleRandomAnimation);
    }

    private static SkeletalAnimation GetRandomNonRepeatingAnimation()
    {
        if (IdlesNotYetPlayed.Count == 0)
        {
            IdlesNotYetPlayed.AddRange(MavetteAnimations.OccasionalIdles);
        }

        var idle = Dice.Pick(IdlesNotYetPlayed);
        IdlesNotYetPlayed.Remove(idle);
        return idle;
    }
}
