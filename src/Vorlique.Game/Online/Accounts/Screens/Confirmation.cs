using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>A question with "Cancel" as its other answer, which every way of dismissing it also gives.</summary>
internal static class Confirmation
{
    public static void Ask(string title, string body, string yes, Action onYes, Action? onCancel = null) =>
        BaseScene.Instance?.OpenPopup<YesNoAlertPopup>(PopupNames.YES_NO_ALERT_POPUP_NAME, popup =>
        {
            var answer = onCancel;
            popup.SetTitle(title);
            popup.SetBodyText(body);
            popup.SetYesButtonText(yes);
            popup.SetNoButtonText("Cancel");
            popup.AddYesButtonAction(() => answer = onYes);
            popup.onClose += () => answer?.Invoke();
        });
}
