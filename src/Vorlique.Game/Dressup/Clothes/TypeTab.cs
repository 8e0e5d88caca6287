using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>Base of the wardrobe's tabs: an icon that is lit while chosen, and greyed when there is nothing behind it.</summary>
public abstract class TypeTab : ContentButton
{
    protected void Paint(bool selected, bool activated, params ReadOnlySpan<Graphic> face)
    {
        Button.Interactable = selected || activated;
        Background.Color = selected ? Theme.Rose : Color.Clear;
        foreach (var graphic in face)
        {
            graphic.Color = selected ? Theme.White : activated ? Theme.Ink : Theme.Disabled;
        }
    }
}
