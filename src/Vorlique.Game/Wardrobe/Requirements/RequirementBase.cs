namespace Vorlique.Game.Wardrobe;

/// <summary>One entry of a requirement: the types an item may have, or the tags it must carry.</summary>
public interface RequirementBase
{
    int RequirementsCount();

    /// <summary>The member names, separated by commas.</summary>
    string GetCsvString();

    /// <summary>The names as a player reads them, separated by commas.</summary>
    string GetBeautifulCsvString();

    bool IsSubSetOf(RequirementsHolder holder);
}
