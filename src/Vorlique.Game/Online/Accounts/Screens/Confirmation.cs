using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>A question with "Cancel" as its other answer, which every way of dismissing it also gives.</summary>
internal static class Confirmation
{
    public static void Ask(string title, string body, string yes, Action onYes, Action? onCancel = null)
    {
        var answer = onCancel;
        YesNoAlertPopup.Ask(title, body, onYes: () => answer = onYes, yes: yes, no: "Cancel", onClose: () => answer?.Invoke());
    }
}
