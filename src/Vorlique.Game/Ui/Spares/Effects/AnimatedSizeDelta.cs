namespace Vorlique.Game.Ui;

/// <summary>Grows or shrinks its node along one axis and reports the progress.</summary>
public sealed class AnimatedSizeDelta : ProgressAnimation
{
    /// <summary>The eased progress of <see cref="AnimateY"/>, or the width during <see cref="AnimateX"/>.</summary>
    public event Action<float>? OnProgressUpdate;

    public void AnimateY(float finalY, Ease? curve = null, float? time = null)
    {
        var startY = Node.SizeDelta.Y;
        Play(0, 1, time ?? Time, curve, progress => Show(Node.SizeDelta with { Y = Maths.Lerp(startY, finalY, progress) }, progress));
    }

    public void AnimateX(float finalX, Ease? curve = null, float? time = null) =>
        Play(Node.SizeDelta.X, finalX, time ?? Time, curve, width => Show(Node.SizeDelta with { X = width }, width));

    private void Show(Vector2 size, float reported)
    {
        Node.SizeDelta = size;
        OnProgressUpdate?.Invoke(reported);
    }
}
