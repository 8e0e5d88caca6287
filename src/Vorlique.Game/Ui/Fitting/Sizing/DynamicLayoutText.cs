namespace Vorlique.Game.Ui;

/// <summary>Sizes its node to a label inside it: one line of fixed height while that fits, else wrapped at the greatest width.</summary>
public sealed class DynamicLayoutText(Label text) : Component
{
    public float MaxWidth { get; set; } = 650;
    public float MinHeight { get; init; } = 65;

    /// <summary>Both sides together.</summary>
    public Vector2 Padding { get; init; }

    public Label Text => text;

    public string MessageText => text.Text;

    public void SetText(string message)
    {
        text.Text = message;
        UpdateLayout();
    }

    public void SetColor(Color color) => text.Color = color;

    public Color GetColor() => text.Color;

    public Vector2 GetPreferredSizeDelta()
    {
        var width = MathF.Min(text.MeasureWidth() + Padding.X, MaxWidth);
        return new Vector2(width, MathF.Max(text.MeasureHeight(width - Padding.X), MinHeight) + Padding.Y);
    }

    public void UpdateLayout()
    {
        Node.SizeDelta = GetPreferredSizeDelta();
        Node.LayoutNow();
    }

    protected override void OnWake() => UpdateLayout();
}
