namespace Vorlique.Game.Ui;

/// <summary>One state of a <see cref="TweenAnimator"/>. Only the targets that are set are tweened.</summary>
public sealed record TweenData
{
    public Vector2? Position { get; init; }
    public float? Rotation { get; init; }
    public Vector2? Scale { get; init; }

    /// <summary>The colour of the node's graphic.</summary>
    public Color? Color { get; init; }

    /// <summary>The opacity of the node with all that it holds.</summary>
    public float? Alpha { get; init; }

    public float Duration { get; init; } = 1;
    public float Delay { get; init; }
    public int LoopCount { get; init; } = 1;
    public Ease EaseType { get; init; } = Ease.OutQuart;
    public bool PerformOnEnable { get; init; }

    /// <summary>Cancels the node's running tweens instead of giving way to them.</summary>
    public bool DoNotWaitForComplete { get; init; }

    public Action? OnBegin { get; init; }

    /// <summary>Runs after the delay and one pass, however often the state loops.</summary>
    public Action? OnComplete { get; init; }
}
