namespace Vorlique.Game.Ui;

/// <summary>Shows a button's state: a pill changes colour, and anything else swells and dips.</summary>
public sealed class ButtonLook(Button button, Box? pill, ButtonKind? kind) : Component
{
    private int scaling;

    /// <summary>The colours of a pill; null for any other button.</summary>
    public ButtonKind? Kind
    {
        get;
        set
        {
            field = value;
            Show(button.State);
        }
    } = kind;

    protected override void OnWake()
    {
        button.StateChanged += Show;
        Paint(button.State);
    }

    private void Show(ButtonState state)
    {
        Paint(state);
        if (pill is null && IsRunning)
        {
            // A wide row would bulge far if it swelled by the same share as an icon.
            var step = 8 / MathF.Max(160, MathF.Max(Node.Width, Node.Height));
            var scale = state switch { ButtonState.Hovered => 1 + step, ButtonState.Pressed => 1 - step, _ => 1 };
            Tween.Cancel(scaling);
            scaling = Node.ScaleTo(scale, 0.1f).Eased(Ease.OutQuad);
        }
    }

    private void Paint(ButtonState state)
    {
        if (pill is null || Kind is null)
        {
            return;
        }

        var fill = state switch
        {
            ButtonState.Hovered => Kind.Ink == Theme.White ? Kind.Fill.Lighter(0.1f) : Color.Lerp(Kind.Fill, Theme.Lilac, 0.12f),
            ButtonState.Pressed => Color.Lerp(Kind.Fill, Theme.Ink, 0.18f),
            ButtonState.Disabled => Kind.Ink == Theme.White ? ButtonKind.Dim.Fill : Theme.Line,
            _ => Kind.Fill,
        };
        var raised = Kind.Raised && state is (ButtonState.Normal or ButtonState.Hovered);
        pill.Color = raised ? fill.Lighter(0.1f) : fill;
        pill.BottomColor = raised ? fill.Darker(0.04f) : fill;
        pill.Shadow = raised ? Theme.SoftShadow with { Color = Color.Lerp(fill, Theme.Ink, 0.6f).WithAlpha(0.3f) } : default;
        foreach (var content in Node.Children.Where(child => child.Get<Label>() is not null || child.Get<Image>() is not null))
        {
            content.Opacity = state == ButtonState.Disabled && Kind.Ink != Theme.White ? 0.5f : 1;
        }
    }
}
