using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

/// <summary>The designer's table of what it takes to get into clubs.</summary>
/// <param name="CompetitionsToEnterAmount">The lifetime entries that unlock the tab.</param>
/// <param name="CreateGuildCost">The price of founding a club, in bucks.</param>
public sealed record ClubTable(int CompetitionsToEnterAmount, int CreateGuildCost)
{
    private const string File = "clubs/clubs.json";

    public static ClubTable Instance => field ??= Content.Read<ClubTable>(File).Checked(new ContentPlace(File));

    private ClubTable Checked(ContentPlace place)
    {
        place.Require(CompetitionsToEnterAmount >= 0, "competitionsToEnterAmount", "it cannot be negative");
        place.Require(CreateGuildCost >= 0, "createGuildCost", "it cannot be negative");
        return this;
    }
}
