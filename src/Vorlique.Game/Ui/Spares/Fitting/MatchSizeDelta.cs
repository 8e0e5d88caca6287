/*
 * Copies the target's size on enabling, and again every frame if executeAlways is set; otherwise
 * later changes need a MatchSize call.
 */
namespace Vorlique.Game.Ui;

/// <summary>As large as another node.</summary>
public sealed class MatchSizeDelta(Node target, bool executeAlways = false) : Component
{
    public void MatchSize() => Node.SizeDelta = target.Size;

    protected override void OnEnable() => MatchSize();

    protected override void OnFrame()
    {
        if (executeAlways)
        {
            MatchSize();
        }
    }
}
