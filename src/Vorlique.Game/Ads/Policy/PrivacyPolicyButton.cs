using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

/// <summary>The link that opens the privacy policy from any screen.</summary>
public static class PrivacyPolicyButton
{
    public static Node Build() => Kit.Link("Read the privacy policy", PrivacyPolicyController.Show);
}
