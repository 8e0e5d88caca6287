using Vorlique.Game.Core;

namespace Vorlique.Game.Social;

/// <summary>Opens the page on a social network that the build's settings name, if they name one.</summary>
public sealed class OpenInstagram : Component
{
    public static Insets GetWebViewPadding() => default;

    public void OnOkButtonClicked()
    {
        if (GameHost.Current.Setting("social-page-address") is { } page)
        {
            Device.OpenUrl(page);
        }
    }
}
