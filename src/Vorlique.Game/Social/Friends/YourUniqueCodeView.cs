/*
 * Shows a badge that a tap widens to reveal the local player's UID and a copy button, and that the
 * next tap folds again. OnButtonClick holds the whole toggle: it flips the state, hides both icons
 * and starts the width tween, whose end step shows the icon that fits the new state. Copying ends
 * in the same toggle, so it also folds the badge.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The badge that unfolds to show the player's code, by which others find her, and a button to copy it.</summary>
public sealed class YourUniqueCodeView : Component
{
    private const string Caption = "<b>Your Code</b>";
    private const float ClosedWidth = 344;
    private const float OpenWidth = 952;
    private const float AnimationTime = 0.3f;

    private Label text = null!;
    private Node arrow = null!;
    private Node copyToClipboardButton = null!;
    private bool opened;
    private int appearTweenID;

    public static Node Build()
    {
        var view = new YourUniqueCodeView();
        var caption = Kit.Text(Caption, Theme.Label).AlignedLeft().Bind(out view.text).Fill();
        view.text.Wraps = false;
        return Kit.Layers(
                Kit.Layers(caption).Clipped().Fill(new Insets(40, 0, 104, 0)),
                Kit.Icon(Icons.Next, 40, Theme.DeepGold).At(Anchor.Right, -36).As(out view.arrow),
                Kit.IconButton("Copy", Icons.Copy, view.OnCopyToClipboardButtonClicked, ButtonKind.Main)
                    .At(Anchor.Right, -8)
                    .As(out view.copyToClipboardButton)
                    .Hidden())
            .Named("Your Code")
            .Sized(ClosedWidth, Theme.TapSize + 16)
            .Filled(Theme.PaleGold, Box.Round)
            .Bordered(Theme.Gold)
            .With(view)
            .Tappable(view.OnButtonClick);
    }

    private void OnButtonClick()
    {
        // A tap in mid-animation stops the running tween, so that two of them don't set the width
        // together; the new one starts from the width reached so far.
        Tween.Cancel(appearTweenID);
        opened = !opened;
        // Written before the width grows, so that the clipped label uncovers the code as the badge
        // opens. While the badge folds, the code stays until the end step puts the bare caption
        // back.
        text.Text = $"{Caption} {MultiplayerController.LocalUserUID}";
        copyToClipboardButton.Active = arrow.Active = false;
        appearTweenID = Tween.Value(Node, Node.Width, opened ? OpenWidth : ClosedWidth, AnimationTime, width => Node.Width = width)
            .Eased(Ease.OutCubic)
            .Then(() =>
            {
                (copyToClipboardButton.Active, arrow.Active) = (opened, !opened);
                text.Text = opened ? text.Text : Caption;
            });
    }

    private void OnCopyToClipboardButtonClicked()
    {
        Device.Clipboard = MultiplayerController.LocalUserUID;
        ToastSystem.Show("Copied!");
        OnButtonClick();
    }
}
