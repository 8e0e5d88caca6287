namespace Vorlique.Engine;

/// <summary>Animates a skeleton and draws it, with its model space fitted into the middle of the node's rectangle.</summary>
public sealed class SkeletonAnimation : Graphic
{
    private readonly SkeletonRenderer renderer;

    public SkeletonAnimation(SkeletonData data)
    {
        Skeleton = new Skeleton(data);
        renderer = new SkeletonRenderer(Skeleton);
    }

    public Skeleton Skeleton { get; }

    public AnimationState AnimationState { get; } = new();

    /// <summary>How many of the node's units one unit of model space covers.</summary>
    public float ModelScale => MathF.Min(Node.Rect.Width / Skeleton.Data.Size.X, Node.Rect.Height / Skeleton.Data.Size.Y);

    /// <summary>Moves the animation on and poses the skeleton. Every frame does this by itself.</summary>
    public void Update(float seconds)
    {
        AnimationState.Update(seconds);
        AnimationState.Apply(Skeleton);
    }

    public override void Draw(Painter painter)
    {
        if (Node.Rect.IsEmpty || !painter.Shows(Node.Rect))
        {
            return;
        }

        var placement = Matrix3x2.CreateTranslation(-Skeleton.Data.Size / 2)
            * Matrix3x2.CreateScale(ModelScale, -ModelScale)
            * Matrix3x2.CreateTranslation(Node.Rect.Center);
        painter.Canvas.SetMatrix((placement * painter.Matrix).ToSkia());
        painter.Lagged |= !renderer.Draw(painter.Canvas, Alpha * painter.Opacity, painter.MayLag);
    }

    protected override void OnFrame() => Update(Clock.Delta);

    protected override void OnDisable() => renderer.Dispose();
}
