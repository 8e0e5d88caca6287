namespace Vorlique.Game.Core;

/// <summary>Where in a scene a popup opens.</summary>
public enum PopupCanvas
{
    /// <summary>For what is more a screen than a dialog: the bars stay above it, and so does any alert that it opens.</summary>
    Normal,

    /// <summary>Above everything, the bars included.</summary>
    Overlay,
}
