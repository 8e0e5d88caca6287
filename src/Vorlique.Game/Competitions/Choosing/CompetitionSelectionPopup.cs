/*
 * Shows competitions as a column of buttons, either in a dialog of its own or as a panel on the
 * map. The constructor's factory decides the kind of button, and the callback given to Setup
 * decides what a press does. BuildColumn creates the label and the holder, so one of the build
 * methods must run before the text is set or buttons are added. The button list mirrors the
 * holder's children, and the two are filled and emptied together.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>A city's competitions as a column of buttons.</summary>
public sealed class CompetitionSelectionPopup(Func<SingleCompetitionButton> createButton) : Popup
{
    private const float Width = 864;

    private readonly List<SingleCompetitionButton> singleCompetitionButtons = [];
    private Node competitionSelectionHolder = null!;
    private Label labelText = null!;

    /// <summary>The list as a dialog of its own, in which a competition is only picked.</summary>
    public static Node BuildStandAlone()
    {
        var popup = new CompetitionSelectionPopup(() => new SingleCompetitionSelectionButton());
        return Kit.Overlay(popup, popup.BuildColumn(popup.Close, footer: null).AsPaperPanel(Width));
    }

    /// <summary>Lets the player pick one of the competitions, under a label that says what for.</summary>
    public static void Open(
        string label,
        IEnumerable<CompetitionObject> competitions,
        Action<CompetitionSelectionPopup, CompetitionObject> onSelected,
        bool closeOnBackgroundClick) =>
        BaseScene.Instance?.OpenPopup<CompetitionSelectionPopup>(
            PopupNames.COMPETITION_SELECTION_POPUP_NAME,
            popup =>
            {
                popup.SetLabelText(label);
                // Hands the popup to the caller along with the choice. Nothing here closes it
                // after a pick, so that is left to the callback.
                popup.Setup(competitions, competition => onSelected(popup, competition));
            },
            closeOnBackgroundClick: closeOnBackgroundClick);

    /// <summary>The list as a panel of the map.</summary>
    public Node Build(Action onClose, Node? footer) => BuildColumn(onClose, footer).AsMapPanel(Width).With(this);

    /// <summary>
    /// Adds to what is already there. To replace a list, call DestroySingleCompetitionButtons
    /// first, as MapCityCompetitionButton does in SetCity, or the old buttons stay above the new
    /// ones.
    /// </summary>
    public void Setup(IEnumerable<CompetitionObject> competitions, Action<CompetitionObject>? onCompetitionSelected)
    {
        foreach (var competition in competitions)
        {
            var button = createButton();
            singleCompetitionButtons.Add(button);
            // With no callback the buttons still appear, but a press selects nothing.
            competitionSelectionHolder.Holding(button.Build(competition, () => onCompetitionSelected?.Invoke(competition)));
        }
    }

    /// <summary>
    /// Nodes and list are cleared together. Otherwise the count would include destroyed buttons,
    /// and a pulse could be sent to one of them.
    /// </summary>
    public void DestroySingleCompetitionButtons()
    {
        competitionSelectionHolder.DestroyChildren();
        singleCompetitionButtons.Clear();
    }

    /// <summary>
    /// MapCityCompetitionButton compares this with the city's number of competitions when it is
    /// enabled, and refills the list if they differ.
    /// </summary>
    public int GetCompetitionButtonCount() => singleCompetitionButtons.Count;

    /// <summary>
    /// Does nothing if the competition has no button in the list.
    /// </summary>
    public void InitiateSingleCompetitionButtonLoopingPulse(CompetitionObject competition) =>
        singleCompetitionButtons.Find(button => button.CompetitionObject == competition)?.DoLoopingPulseEffect();

    public void SetLabelText(string text) => labelText.Text = text;

    private Node BuildColumn(Action onClose, Node? footer) => Kit.Column(16,
            Kit.Row(8, Kit.Space(8), Kit.Subheading().AlignedLeft().OneLine().Flexible().Bind(out labelText), Kit.CloseButton(onClose)),
            Kit.Column(8).As(out competitionSelectionHolder),
            footer)
        .Named("CompetitionList");
}
