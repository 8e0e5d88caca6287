using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>Shows a competition in whichever of a name, a description and a picture it is given.</summary>
public sealed class SetCompetitionData(Label? name, Label? description = null, Image? picture = null) : Component
{
    public bool InitializeWithCurrentCompetition { get; init; } = true;

    public void SetData(CompetitionObject competition)
    {
        name?.Text = competition.Name;
        description?.Text = competition.Description;
        picture?.ShowCounted(competition.Sprite);
    }

    protected override void OnWake()
    {
        if (InitializeWithCurrentCompetition && CompetitionObject.Current is { } current)
        {
            SetData(current);
        }
    }
}
