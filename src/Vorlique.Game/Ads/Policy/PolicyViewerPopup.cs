/*
 * Presents parsed policy text in a scrolling sheet. Build wraps the popup's page, which starts
 * with a loading caption, and Display later swaps that caption for one node per block. The two are
 * separate because the text arrives only after the sheet is open.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

/// <summary>A scrolling sheet with the text of the privacy policy.</summary>
public sealed class PolicyViewerPopup : Popup
{
    public const string TemplatePath = "Popups/PolicyViewerPopup";

    private readonly Node page = Kit.Column(Kit.Caption("Loading…")).Padded(Insets.Symmetric(32, Theme.Gap));

    public static Node Build()
    {
        var popup = new PolicyViewerPopup();
        return Kit.Sheet(popup, "Privacy policy", popup.Close, Insets.Symmetric(48, 96), Kit.ScrollDown(popup.page).Flexible());
    }

    public void Display(IEnumerable<PageBlock> blocks)
    {
        // Removes the loading caption, or the blocks of an earlier call, so that texts do not pile
        // up.
        page.DestroyChildren();
        page.Holding(blocks.Select(block => block.Kind switch
        {
            PageBlockKind.Heading => Kit.Column(Plain(Kit.Subheading(block.Text).Tinted(Theme.DeepRose))).Padded(new Insets(0, 24, 0, 0)),
            PageBlockKind.ListItem => Kit.Row(Kit.Paragraph("•"), Plain(Kit.Paragraph(block.Text)).Flexible()).Aligned(Align.Start),
            _ => Plain(Kit.Paragraph(block.Text)),
        }));
    }

    private static Node Plain(Node text) => text.Literal().AlignedLeft();
}
