/*
 * Copies the label's text as it is when called, then confirms with a toast.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Social;

public sealed class CopyTextToClipboard(Label text)
{
    public void ToClipboard()
    {
        Device.Clipboard = text.PlainText;
        ToastSystem.Show("Copied!");
    }
}
