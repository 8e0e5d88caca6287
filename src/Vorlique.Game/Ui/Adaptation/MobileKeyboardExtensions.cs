namespace Vorlique.Game.Ui;

/// <summary>How much of the screen an on-screen keyboard covers.</summary>
public static class MobileKeyboardExtensions
{
    /// <summary>The keys' and the input bar's heights in pixels. A desktop has neither.</summary>
    public static (int Keys, int InputBar) Keyboard { get; set; }

    public static int GetKeyboardHeight(bool includeInput) => Keyboard.Keys + (includeInput ? Keyboard.InputBar : 0);

    /// <summary>The keyboard's height in the units of a screen-filling node.</summary>
    public static int GetRelativeKeyboardHeight(Node node, bool includeInput) =>
        (int)(GetKeyboardHeight(includeInput) * node.Height / (Screen.Height * Screen.PixelsPerUnit));
}
