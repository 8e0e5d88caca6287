/*
 * Offers a button for each offense and passes on the outcome only when the popup closes.
 * ChooseReason stores the pick and closes; the handler that Setup adds to onClose then hands over
 * the reason, or calls onCancel if none was stored.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>Asks for the reason of a report or a ban. Closing it without one cancels.</summary>
public sealed class PlayerOffenseReasonSelectionPopup : Popup
{
    /// <summary>
    /// None here means that no button was tapped, which is how the close handler tells a cancel
    /// from a choice.
    /// </summary>
    private PlayerChatOffense chosenReason;

    public static void Open(Action<PlayerChatOffense> onReasonChosen, Action? onCancel = null) =>
        BaseScene.Instance?.OpenPopup<PlayerOffenseReasonSelectionPopup>(
            PopupNames.PLAYER_OFFENSE_REASON_SELECTION_POPUP_NAME, popup => popup.Setup(onReasonChosen, onCancel));

    public static Node Build()
    {
        var popup = new PlayerOffenseReasonSelectionPopup();
        // GetValues sorts by value, so after Reverse the highest value comes first.
        var reasons = Enum.GetValues<PlayerChatOffense>().Except([PlayerChatOffense.None]).Reverse();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Flag),
            Kit.Heading("What's the reason?"),
            Kit.Grid(2, Theme.ButtonHeight, reasons.Select(reason => Kit.QuietButton(reason.ToString(), () => popup.ChooseReason(reason)))),
            Kit.CornerClose(popup.Close));
    }

    public void Setup(Action<PlayerChatOffense> onReasonChosen, Action? onCancel) => onClose += () =>
    {
        if (chosenReason == PlayerChatOffense.None)
        {
            onCancel?.Invoke();
        }
        else
        {
            onReasonChosen(chosenReason);
        }
    };

    public void ChooseReason(PlayerChatOffense reason)
    {
        // Must be set before Close, whose handler reads it.
        chosenReason = reason;
        Close();
    }
}
