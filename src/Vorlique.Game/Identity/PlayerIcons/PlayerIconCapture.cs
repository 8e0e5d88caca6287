/*
 * Renders the dressed model as a round picture, stores it in the file database and serves it back
 * through PlayerIcon. The stored bytes are decoded at the first read and the result is held in a
 * static field. OnLastFrameBeforeNewScene freezes the model and then captures, while waking
 * removes the portrait stored before.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Identity;

/// <summary>Takes a round portrait of the dressed model, which stays on this device.</summary>
public sealed class PlayerIconCapture(DressupMavette model, LoadoutObject look) : Component
{
    public const string PLAYER_ICON_ID = "PlayerIcon";

    private const int Side = 256;

    private static Picture? loadedPlayerIcon;

    /// <summary>The stored portrait, or without one the default face.</summary>
    public static Picture? PlayerIcon => FileDatabase.GetEntry(PLAYER_ICON_ID, DatabaseType.Image) is ImageSaveData stored
        ? loadedPlayerIcon ??= new PngPicture(stored.bytes)
        : Identity.PlayerIcon.AllIcons.GetSpriteByID(0);

    public void CaptureIcon()
    {
        var portrait = ItemIcons.Portrait(look.Loadout.Clothes, look.Loadout.Background.Sprite);
        var png = PngPicture.EncodeRound(portrait, Side);
        var record = new ImageSaveData { bytes = png, width = Side, height = Side, textureFormat = ImageSaveData.Rgb24 };
        FileDatabase.AddOrUpdateEntry(PLAYER_ICON_ID, record, DatabaseType.Image);
        // Drops the decoded copy, so that the next read decodes the new bytes and does not return
        // the earlier portrait.
        loadedPlayerIcon = null;
    }

    public void FreezeModel() => model.ForceMainIdleAnimation();

    public void OnLastFrameBeforeNewScene()
    {
        FreezeModel();
        CaptureIcon();
    }

    protected override void OnWake()
    {
        // File.Delete does not throw when the file is absent, so no check is needed.
        File.Delete(Path.Combine(Device.DataFolder, "PlayerIcon.jpg"));
        FileDatabase.RemoveEntry(PLAYER_ICON_ID, DatabaseType.Image);
    }
}
