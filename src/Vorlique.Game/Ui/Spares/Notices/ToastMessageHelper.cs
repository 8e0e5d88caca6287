using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Shows a toast from wherever a component is expected.</summary>
public sealed class ToastMessageHelper : Component
{
    public void ShowToastMessage(string message) => ToastSystem.Show(message);
}
