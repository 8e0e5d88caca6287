using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Game.Identity;

/// <summary>The local player's display name.</summary>
public static class PlayerUsername
{
    private static readonly SavedRecord<UsernamePickerSaveData> Record = new("localUsername");

    public static string Username
    {
        get => Record.Data.username;
        set
        {
            var changed = value != Username;
            Record.Change(data => data.registered = true);
            SetUsername(value);
            if (changed)
            {
                Outbox.Add(new ChangedFace());
            }
        }
    }

    /// <summary>She has a name, and it is one that the game still takes.</summary>
    public static bool UsernameRegistered =>
        Record.Data.registered && new UsernameFilter().InputIsSafe(Username) == InputRejectionReason.None;

    /// <summary>Runs the callback once the player has a name, asking her for one if need be.</summary>
    public static void EvaluateAndOpenPopup(Action? callback)
    {
        if (UsernameRegistered)
        {
            callback?.Invoke();
        }
        else
        {
            BaseScene.Instance?.OpenPopup<PickNamePopup>(
                PopupNames.PICK_NAME_POPUP_NAME, popup => popup.onClose += callback, closeOnBackgroundClick: false);
        }
    }

    /// <summary>Takes a name without uploading it, unless the player has since chosen another.</summary>
    public static void UpdateUsernameFromServer(string username)
    {
        if (Record.Data.unsent)
        {
            Record.Change(data => data.unsent = false);
            Outbox.Add(new ChangedFace());
        }

        if (!ChangedFace.IsWaiting)
        {
            SetUsername(username);
        }
    }

    private static void SetUsername(string username)
    {
        Record.Change(data => data.username = username);
        EventManager.UsernameChanged(username);
    }
}
