using Vorlique.Game.Competition;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>A row that names the current competition, and slides into place below the top bar.</summary>
public sealed class TrendsInfoRow(Label text) : Component
{
    private int animationID;

    protected override void OnWake()
    {
        text.Text = CompetitionObject.Current?.Name ?? "";
        Node.Active = CompetitionObject.Current is not null;
    }

    protected override void OnEnable() => animationID = Node.MoveTo(new Vector2(0, -TopBar.TopBarHeight), 1).Eased(Ease.InOutSine);

    protected override void OnDisable() => Tween.Cancel(animationID);
}
