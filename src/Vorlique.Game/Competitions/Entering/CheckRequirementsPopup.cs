/*
 * Shows what the current competition asks of the look and offers one of two ways on. OnWake fills
 * the list and keeps the first unmet requirement; SetupUI then shows either Submit with the fee,
 * or the button that leads to what is missing. The popup enters nothing itself: whoever opens it
 * passes an action, which runs when Submit is pressed, just before the popup closes.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Lists the current competition's requirements, and either submits the look or leads to what it lacks.</summary>
public sealed class CheckRequirementsPopup : Popup
{
    public const string RepeatText = "All these garments and shoes have won here before, so stars that you already have pay half.";

    private Label titleText = null!;
    private Label cherryFeeText = null!;
    private Node feeRow = null!;
    private Node repeatText = null!;
    private Node patternText = null!;
    private Node bodyText = null!;
    private Node hardRequirementsTitle = null!;
    private Node hardRequirementsParent = null!;
    private Node submitButton = null!;
    private Node checkRequirementsButton = null!;
    /// <summary>
    /// Null when no listed requirement is unmet, which is also the condition for submitting.
    /// </summary>
    private RequirementItemUI? firstUnmet;
    /// <summary>
    /// Null until someone adds an action; Submit then only closes the popup.
    /// </summary>
    private Action? onSubmitButtonClicked;

    public static Node Build()
    {
        var popup = new CheckRequirementsPopup();
        // Both buttons and all the conditional texts are built here, and SetupUI picks among them
        // on waking. The fee label gets its number in OnFrame.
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
            Kit.Text(RepeatText, Theme.Small, Theme.DeepRose).As(out popup.repeatText),
            Kit.Text(JuryRemark.PatternWarning, Theme.Small, Theme.DeepRose).As(out popup.patternText),
            Kit.MainButton("Submit", popup.OnSubmitButtonClicked, Icons.Check).As(out popup.submitButton),
            Kit.MainButton("Show what's missing", popup.CheckRequirementsButtonClicked, Icons.Hanger).As(out popup.checkRequirementsButton),
            Kit.CornerClose(popup.Close));
    }

    /// <summary>Does nothing while one is open.</summary>
    public static void Open(Action? onSubmit = null) =>
        BaseScene.OpenOnce<CheckRequirementsPopup>(PopupNames.CHECK_REQUIREMENTS_POPUP, popup => popup.AddSubmitButtonAction(onSubmit));

    /// <summary>
    /// Adds to the actions already present instead of replacing them. A null action changes
    /// nothing.
    /// </summary>
    public void AddSubmitButtonAction(Action? action) => onSubmitButtonClicked += action;

    public void OnSubmitButtonClicked()
    {
        onSubmitButtonClicked?.Invoke();
        Close();
    }

    public void CheckRequirementsButtonClicked()
    {
        // Does the same as a tap on the line of the first unmet requirement.
        firstUnmet?.RequirementItemClicked();
        Close();
    }

    protected override void OnWake()
    {
        // Having no current competition is treated like having no requirements.
        var requirements = CompetitionObject.Current?.RequirementsHardHolders ?? [];
        // Find returns null when no line is unmet, and so also for an empty list.
        firstUnmet = RequirementItemUI.Populate(hardRequirementsParent, requirements, afterTap: Close).Find(line => !line.IsMet);
        SetupUI(canSubmit: firstUnmet is null, requirementsExist: requirements.Count > 0);
    }

    // A fee that is paid already may go to another duel while she reads.
    protected override void OnFrame()
    {
        // The friend duel is passed along because the fee can depend on it; null stands for a
        // random opponent. Without a current competition the fee shows as 0.
        var fee = CompetitionObject.Current?.CherryFeeOf(CompetitionEnterManager.FriendDuel) ?? 0;
        cherryFeeText.Text = fee.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The two flags act separately. With three requirements and one unmet, the title is "Can't
    /// Submit" and the list shows with the button for what is missing. With none at all, Submit,
    /// the fee and the body text show, and the list is hidden.
    /// </summary>
    private void SetupUI(bool canSubmit, bool requirementsExist)
    {
        titleText.Text = canSubmit ? "Submit Look" : "Can't Submit";
        submitButton.Active = feeRow.Active = canSubmit;
        checkRequirementsButton.Active = !canSubmit;
        // Asks about the ids worn now, and tells HasWonIn whether this is a friend duel. The hint
        // stays hidden while the look can't be submitted.
        repeatText.Active = canSubmit && CompetitionObject.Current is { } competition
            && competition.HasWonIn(Catalogue.PlayerLook.Loadout.ToIds(), withFriend: CompetitionEnterManager.FriendDuel is not null);
        patternText.Active = canSubmit && JuryRemark.HasTwoPatterns(Catalogue.PlayerLook.Loadout);
        hardRequirementsTitle.Active = hardRequirementsParent.Active = requirementsExist;
        bodyText.Active = !requirementsExist;
    }
}
