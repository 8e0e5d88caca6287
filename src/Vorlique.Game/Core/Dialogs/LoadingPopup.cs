using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Blocks the screen for as long as the session says that content is loading.</summary>
public sealed class LoadingPopup : Popup
{
    public static Node Build() => Kit.Overlay(
        new LoadingPopup(),
        Kit.Column(LoadingIndicator.Build(), AnimateLoadingText.Build("Loading", Theme.Subheading, Theme.White)).FitContent());

    protected override void OnFrame()
    {
        if (!MultiplayerController.LoadingContent)
        {
            Close();
        }
    }
}
