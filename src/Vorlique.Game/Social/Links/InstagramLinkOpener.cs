namespace Vorlique.Game.Social;

/// <summary>Checks an account's name and logs the verdict.</summary>
public sealed class InstagramLinkOpener(string ending = "") : Component
{
    public void OpenLink() => InstagramLinkVerification.LinkIsValid(ending, valid => Log.Info(valid.ToString()));
}
