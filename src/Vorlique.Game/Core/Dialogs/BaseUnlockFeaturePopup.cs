using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Tells the player what a locked feature is and how to open it.</summary>
public class BaseUnlockFeaturePopup : Popup
{
    /// <summary>Opens an unlock popup in place of all other popups, unless one of its class is open already.</summary>
    public static void Show<T>(string popupName, Action<T>? onOpened = null)
        where T : BaseUnlockFeaturePopup
    {
        if (BaseScene.Instance is { } scene && scene.GetActivePopupOfType<T>() is null)
        {
            scene.CloseAllPopups();
            scene.OpenPopup(popupName, onOpened);
        }
    }

    public static void Show(string popupName) => Show<BaseUnlockFeaturePopup>(popupName);

    public Node Build(Picture icon, string title, string text) => Kit.Dialog(
        this,
        Kit.Emblem(icon, 224)
            .Holding(Kit.Emblem(Icons.Lock, 88, Theme.Ink, Theme.Gold).Bordered(Theme.Paper, 6).At(Anchor.BottomRight, 12)),
        Kit.Heading(title),
        Kit.Paragraph(text),
        BuildProgress(),
        Kit.MainButton("Got it", Close).AnsweringEscape());

    protected virtual Node? BuildProgress() => null;
}
