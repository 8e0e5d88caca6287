using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>A stack of cards. The one that is dragged away goes to the back, and the others move up.</summary>
public sealed class SwipableLooksController : Component
{
    public const int CardCount = 3;

    private const float ScaleOffsetBetweenCards = 0.05f;
    private const float MoveUpSeconds = 0.3f;

    /// <summary>How far each card shows above the one in front of it.</summary>
    private const float Peek = 28;

    private readonly List<SwipableLook> looksQueue = [];

    /// <summary>Raised when the card that left is at the back already, before the others move up.</summary>
    public GameEvent OnFrontSwipableLookChanged { get; } = new();

    public SwipableLook CurrentLook => looksQueue[0];

    public static Node Build(out SwipableLooksController stack)
    {
        stack = new SwipableLooksController();
        var holder = Kit.Layers().Named("Cards").With(stack);
        for (var position = 0; position < CardCount; position++)
        {
            var card = SwipableLook.Build(out var look).Fill(new Insets(Top: (CardCount - 1) * Peek));
            holder.AddChild(card);
            card.SendToBack();
            look.OnDraggedAway += stack.OnSwipableLookDraggedAway;
            stack.looksQueue.Add(look);
        }

        return holder;
    }

    public SwipableLook GetLook(int position) => looksQueue[position];

    public SwipableLook GetLastLook() => looksQueue[^1];

    protected override void OnWake() => CurrentLook.Selected = true;

    protected override void OnResized() => Arrange(1);

    protected override void OnFirstFrame() => Arrange(1);

    private void OnSwipableLookDraggedAway()
    {
        var gone = CurrentLook;
        looksQueue.Remove(gone);
        looksQueue.Add(gone);
        gone.Node.SendToBack();
        (gone.Node.Shift, gone.Node.Rotation) = (Vector2.Zero, 0);
        OnFrontSwipableLookChanged.Raise();
        Arrange(0);
        Tween.Value(Node, 0, 1, MoveUpSeconds, Arrange).Eased(Ease.InQuad).Then(() => CurrentLook.Selected = true);
    }

    /// <param name="movedUp">From 0, where each card lies one place further back than it belongs, to 1.</param>
    private void Arrange(float movedUp)
    {
        foreach (var (position, look) in looksQueue.Index())
        {
            var depth = position + 1 - movedUp;
            var shrinkage = depth * ScaleOffsetBetweenCards;
            look.Node.Scale = new Vector2(1 - shrinkage);
            look.Node.Shift = look.Node.Shift with { Y = depth * Peek + shrinkage * look.Node.Height / 2 };
            look.Node.Opacity = Maths.Clamp01(CardCount - depth);
            look.Veil(depth / (CardCount - 1));
        }
    }
}
