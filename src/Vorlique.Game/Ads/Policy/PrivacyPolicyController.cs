/*
 * Opens the policy viewer at once and fills it when the web request has been answered. A failed
 * connection falls back to the bundled page, and other failures become a one-paragraph message.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Services.Web;

namespace Vorlique.Game.Ads;

/// <summary>Shows the privacy policy: the page at the configured address, or the built-in one without an address or a connection.</summary>
public static class PrivacyPolicyController
{
    public const string OfflinePage = "PrivacyPolicy/PrivacyPolicyNoWifi.html";

    public static void Show() =>
        BaseScene.Instance?.OpenPopup<PolicyViewerPopup>(PolicyViewerPopup.TemplatePath, viewer => LoadInto(viewer).Forget());

    /// <summary>
    /// An empty configured link is treated like a missing one, and the publisher's address for the
    /// account is used.
    /// </summary>
    public static string GetPrivacyPolicyURL() => AppConfig.settings?.privacy_policy_link is { Length: > 0 } link
        ? link
        : PublisherSettings.PrivacyPolicyAddress(AppConfig.account);

    private static async Task LoadInto(PolicyViewerPopup viewer)
    {
        var answer = await WebRequests.GetAsync(GetPrivacyPolicyURL());
        // The player may close the viewer during the request; the answer is then dropped.
        viewer.OrNull()?.Display(answer.Result switch
        {
            WebResult.Success => PageText.Parse(answer.Text),
            WebResult.ConnectionError => PageText.Parse(Content.ReadText(OfflinePage)),
            _ => [new PageBlock(PageBlockKind.Paragraph, $"The policy could not be loaded ({answer.Error}). Please try again later.")],
        });
    }
}
