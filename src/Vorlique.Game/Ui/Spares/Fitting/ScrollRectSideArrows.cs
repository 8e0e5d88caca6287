namespace Vorlique.Game.Ui;

/// <summary>Shows an arrow at each side of a sideways scroll view towards which there is more to see.</summary>
public sealed class ScrollRectSideArrows(ScrollView scrollRect, Node leftArrow, Node rightArrow) : Component
{
    public float NormalizedSidePadding { get; init; } = 0.1f;

    protected override void OnLateFrame()
    {
        leftArrow.Active = scrollRect.Range > 0 && scrollRect.NormalizedPosition > NormalizedSidePadding;
        rightArrow.Active = scrollRect.Range > 0 && scrollRect.NormalizedPosition < 1 - NormalizedSidePadding;
    }
}
