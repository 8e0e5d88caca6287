/*
 * Colours the given graphic by the flag, then raises the matching event; a repeated call with the
 * same value raises it again.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>A two-state look for a button.</summary>
public sealed class ButtonSelection(Graphic backgroundImage) : Component
{
    public event Action? OnSelect;

    public event Action? OnDeselect;

    public void Select(bool selected)
    {
        backgroundImage.Color = selected ? Theme.Rose : Theme.Ink;
        (selected ? OnSelect : OnDeselect)?.Invoke();
    }
}
