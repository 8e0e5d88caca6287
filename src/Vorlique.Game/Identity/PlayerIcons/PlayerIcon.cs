using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Identity;

/// <summary>The local player's icon.</summary>
public static class PlayerIcon
{
    private static readonly SavedRecord<PlayerIconSaveData> Record = new("localIcon");

    /// <summary>0 until the player has chosen one.</summary>
    public static int IconSpriteID
    {
        get => Record.Data.iconID;
        set
        {
            var changed = value != IconSpriteID;
            SetIcon(value);
            if (changed)
            {
                Outbox.Add(new ChangedFace());
            }
        }
    }

    /// <summary>The icons of every set. The first is the face of a player who has chosen none.</summary>
    public static SpriteObjectList AllIcons => new(Enum.GetValues<PlayerIconType>().SelectMany(IconsOf));

    public static SpriteObjectList IconsOf(PlayerIconType type) => Catalogue.PlayerIcons.GetValueOrDefault(type.ToString()) ?? new([]);

    /// <summary>Runs the callback once the player has an icon, telling it whether she had to be asked for one.</summary>
    public static void EvaluateAndOpenPopup(Action<bool>? callback)
    {
        if (IconSpriteID != 0)
        {
            callback?.Invoke(false);
            return;
        }

        BaseScene.Instance?.OpenPopup<PickPlayerIconPopup>(
            PopupNames.PICK_PLAYER_ICON_POPUP_NAME, Prepare, darkenBackground: false, closeOnBackgroundClick: false);

        void Prepare(PickPlayerIconPopup popup)
        {
            popup.Setup(PlayerIconType.Avatar);
            popup.SetupForTutorial();
            popup.onClose += () => callback?.Invoke(true);
        }
    }

    /// <summary>Takes an icon without uploading it, unless the player has since chosen another.</summary>
    public static void UpdateIconIDFromServer(int value)
    {
        if (Record.Data.unsent)
        {
            Record.Change(data => data.unsent = false);
            Outbox.Add(new ChangedFace());
        }

        if (!ChangedFace.IsWaiting)
        {
            SetIcon(value);
        }
    }

    private static void SetIcon(int value)
    {
        Record.Change(data => data.iconID = value);
        EventManager.PlayerIconChanged(value);
    }
}
