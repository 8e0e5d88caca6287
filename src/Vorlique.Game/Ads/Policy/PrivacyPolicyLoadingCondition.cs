/*
 * Holds this loading condition unsatisfied until the privacy policy's stored acceptance flag is
 * set.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ads;

public sealed class PrivacyPolicyLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = PrivacyPolicyPopup.PrivacyAccepted();
}
