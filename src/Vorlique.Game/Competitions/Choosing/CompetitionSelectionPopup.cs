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

    public Node Build(Action onClose) => Kit.Column(16,
            Kit.Row(8, Kit.Space(8), Kit.Subheading().AlignedLeft().OneLine().Flexible().Bind(out labelText), Kit.CloseButton(onClose)),
            Kit.Column(12).As(out competitionSelectionHolder))
        .Named(nameof(CompetitionSelectionPopup))
        .AsMapPanel(Width)
        .With(this);

    public void Setup(IEnumerable<CompetitionObject> competitions, Action<CompetitionObject>? onCompetitionSelected)
    {
        foreach (var competition in competitions)
        {
            var button = createButton();
            singleCompetitionButtons.Add(button);
            competitionSelectionHolder.Holding(button.Build(competition, () => onCompetitionSelected?.Invoke(competition)));
        }
    }

    public void DestroySingleCompetitionButtons()
    {
        competitionSelectionHolder.DestroyChildren();
        singleCompetitionButtons.Clear();
    }

    public int GetCompetitionButtonCount() => singleCompetitionButtons.Count;

    public void InitiateSingleCompetitionButtonLoopingPulse(CompetitionObject competition) =>
        singleCompetitionButtons.Find(button => button.CompetitionObject == competition)?.DoLoopingPulseEffect();

    public void SetLabelText(string text) => labelText.Text = text;
}
