namespace Vorlique.Game.Core;

/// <summary>Asks the scene to cover the screen for a moment, so that its content can be swapped unseen.</summary>
public sealed class TransitionControllerEventArgs : EventArgs
{
    public bool fadeIn = true;
    public bool fadeOut = true;

    /// <summary>Runs while the screen is covered.</summary>
    public Action? onComplete;
}
