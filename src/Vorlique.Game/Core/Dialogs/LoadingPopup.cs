using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Blocks the screen for as long as the session says that content is loading.</summary>
public sealed class LoadingPopup : Popup
{
    private static Func<bool> wanted = () => false;

    public static bool IsWanted => wanted();

    protected override Sound CloseSound => Sound.None;

    public static void ShowWhile(Func<bool> isLoading) => wanted = isLoading;

    public static Node Build() => Kit.Overlay(
        new LoadingPopup(),
        Kit.Column(LoadingIndicator.Build(), AnimateLoadingText.Build("Loading", Theme.Subheading, Theme.White)).FitContent());

    protected override void OnFrame()
    {
        if (!IsWanted)
        {
            Close();
        }
    }
}
