using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Identity;

/// <summary>The icon picker with a tab for each set.</summary>
public sealed class PickPlayerIconPopup : Popup
{
    private PickPlayerIcon pickPlayerIcon = null!;
    private TabStrip iconCategories = null!;
    private Node closeButton = null!;

    public static Node Build()
    {
        var popup = new PickPlayerIconPopup();
        return Kit.Dialog(popup,
            Kit.Heading("Pick your icon"),
            Kit.Tabs(index => popup.pickPlayerIcon.Setup(index), "Avatars", "Symbols", "Photos").Bind(out popup.iconCategories),
            PickPlayerIcon.Build(popup.Close).Bind(out popup.pickPlayerIcon),
            Kit.CornerClose(popup.Close).As(out popup.closeButton));
    }

    /// <summary>Opens it on the free set in place of any other popup. Does nothing while one is open.</summary>
    public static void Open()
    {
        if (BaseScene.Instance is { } scene && scene.GetActivePopupOfType<PickPlayerIconPopup>() is null)
        {
            scene.CloseAllPopups();
            scene.OpenPopup<PickPlayerIconPopup>(
                PopupNames.PICK_PLAYER_ICON_POPUP_NAME, popup => popup.Setup(PlayerIconType.Avatar), closeOnBackgroundClick: false);
        }
    }

    public void Setup(PlayerIconType initialType) => iconCategories.Select((int)initialType);

    /// <summary>Leaves only the set that is shown, and no way out but to confirm.</summary>
    public void SetupForTutorial() => closeButton.Active = iconCategories.Node.Active = false;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TutorialState.Reach(TutorialStatus.IconPicked);
    }
}
