using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

public sealed class CompetitionObjectList(IEnumerable<CompetitionObject> competitions) : ReferenceList<CompetitionObject>(competitions)
{
    /// <summary>Every competition, city by city.</summary>
    public static CompetitionObjectList All { get; internal set; } = new([]);

    /// <summary>The competition that a new player enters first.</summary>
    public static CompetitionObject Initial => All.First();

    public CompetitionObject? WithId(int id) => Find(competition => competition.Id == id);

    public CompetitionObject Named(string name) => this.First(competition => competition.Name == name);
}
