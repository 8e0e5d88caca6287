/*
 * Builds the dialog of the requirements popup. The optional parts are all created here and kept in
 * the popup's fields, so that the popup can switch them on or off once it knows the requirements.
 * Only the friend duel line is settled while building.
 */
using Vorlique.Game.Dressup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CheckRequirementsPopup
{
    public static Node Build()
    {
        // Made first, since the out parameters below fill its fields and the buttons call its
        // methods.
        var popup = new CheckRequirementsPopup();
        // SetCompetitionData receives the two empty labels bound just before it. Without a friend
        // duel, the child for that line is null.
        return Kit.Dialog(popup,
            Kit.Heading(out popup.titleText),
            Kit.Column(8,
                Kit.Text("", Theme.Subheading, Theme.DeepRose).OneLine().Bind(out Label name),
                Kit.Text("", Theme.Small, Theme.SoftInk).Bind(out Label description)).With(new SetCompetitionData(name, description)),
            CompetitionEnterManager.FriendDuel is { } duel
                ? Kit.Text($"Duel with {duel.FriendName}", Theme.Strong, Theme.DeepLilac).AtMostLines(2)
                : null,
            Kit.Paragraph("Anything goes in this competition. Ready to show your look?").As(out popup.bodyText),
            Kit.Text("Requirements", Theme.Strong).As(out popup.hardRequirementsTitle),
            RequirementItemUI.BuildList().Padded(16).As(out popup.hardRequirementsParent),
            Kit.Row(16, Kit.Text("Entry fee", Theme.Label), Kit.Amount(Icons.Cherry).Bind(out popup.cherryFeeText)).As(out popup.feeRow),
            Kit.MainButton("Submit", popup.OnSubmitButtonClicked, Icons.Check).As(out popup.submitButton),
            Kit.MainButton("Show what's missing", popup.CheckRequirementsButtonClicked, Icons.Hanger).As(out popup.checkRequirementsButton),
            Kit.CornerClose(popup.Close));
    }
}
