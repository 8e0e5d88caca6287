namespace Vorlique.Game.Ui;

/// <summary>A pill that shows whether it is selected. Its owner decides that.</summary>
public sealed class Chip : Component
{
    private readonly Box pill;
    private readonly Image? icon;

    public Chip(Box pill, Label label, Image? icon)
    {
        (this.pill, Label, this.icon) = (pill, label, icon);
        Paint();
    }

    public Label Label { get; }

    public bool Selected
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    /// <summary>Has no fill of its own until it is selected.</summary>
    public bool Bare
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    private void Paint()
    {
        pill.Color = Selected ? ButtonKind.Other.Fill : Bare ? Color.Clear : Theme.White;
        (pill.BorderColor, pill.BorderWidth) = (Theme.Line, Selected ? 0 : 4);
        Label.Color = Selected ? Theme.White : Theme.Ink;
        icon?.Color = Label.Color;
    }
}
