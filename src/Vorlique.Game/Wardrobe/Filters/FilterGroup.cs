namespace Vorlique.Game.Wardrobe;

/// <summary>The sections of the filter menu. Which tags each holds is content: see <c>catalogue/filters.json</c>.</summary>
public enum FilterGroup
{
    Exclusive,
    Color,
    Season,
    Style,
    Taste,
    Occasion,
    Other,
    Model,
    Material,
    Requirement,
}
