namespace Vorlique.Game.Competition;

/// <summary>A button that only picks its competition, whatever entries the player has in it.</summary>
public sealed class SingleCompetitionSelectionButton : SingleCompetitionButton
{
    protected override void PerformUpdate() => ShowAsOpenOrLocked();
}
