using Vorlique.Game.Core;
using Vorlique.Services.Web;

namespace Vorlique.Game.Social;

public static class InstagramLinkVerification
{
    /// <summary>What the address of a public profile starts with; the account's name follows.</summary>
    public static string INSTAGRAM_BASE_URL => GameHost.Current.Setting("social-profile-address") ?? "";

    /// <summary>Tells whether an account of that name has a public profile.</summary>
    public static void LinkIsValid(string link, Action<bool>? callback) => Check(link, callback).Forget();

    private static async Task Check(string link, Action<bool>? callback)
    {
        var valid = !link.Contains('/') && (await WebRequests.GetAsync(INSTAGRAM_BASE_URL + Uri.EscapeDataString(link))).Succeeded;
        callback?.Invoke(valid);
    }
}
