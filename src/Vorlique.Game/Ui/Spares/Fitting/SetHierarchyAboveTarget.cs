namespace Vorlique.Game.Ui;

/// <summary>Takes a sibling's place in the drawing order.</summary>
public sealed class SetHierarchyAboveTarget(Node target) : Component
{
    protected override void OnWake()
    {
        if (target.Parent == Node.Parent)
        {
            Node.SiblingIndex = target.SiblingIndex;
        }
    }
}
