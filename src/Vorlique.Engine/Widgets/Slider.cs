namespace Vorlique.Engine;

/// <summary>A value from 0 to 1, shown by how far a fill reaches across its parent. It is not moved by the pointer.</summary>
public sealed class Slider(Node fill) : Component
{
    public event Action<float>? Changed;

    public float Value
    {
        get;
        set
        {
            var old = field;
            field = float.IsNaN(value) ? 0 : Maths.Clamp01(value);
            Show();
            if (field != old)
            {
                Changed?.Invoke(field);
            }
        }
    }

    protected override void OnEnable() => Show();

    protected override void OnResized() => Show();

    // A fill narrower than it is high would lose its round ends.
    private void Show()
    {
        var least = fill.Parent is { Width: > 0 } track ? Maths.Clamp01(track.Height / track.Width) : 0;
        fill.AnchorMax = new Vector2(MathF.Max(Value, least), 1);
        fill.Opacity = Value > 0 ? 1 : 0;
    }
}
