using Vorlique.Game.Core;

namespace Vorlique.Game.Ads;

/// <summary>Makes advertising wait for the player's privacy choices. It must wake before the publisher's root.</summary>
public sealed class PrivacySettings : MonoSingleton<PrivacySettings>
{
    protected override void OnFirstWake() => AdServices.WaitForPrivacySettings(lockPrivacyInit: false);
}
