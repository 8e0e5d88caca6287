using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>The toast and the sound of a purchase.</summary>
internal static class PurchaseNotice
{
    public static void Show(string message = "Item bought!")
    {
        ToastSystem.Show(message);
        SoundManager.Instance.Play(Sound.UIBuySound);
    }
}
