using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>Ends the player's entries as their time runs out, whatever the screen shows.</summary>
public sealed class EntryCompletion : Component
{
    protected override void OnFrame()
    {
        if (!FileDatabase.Loaded)
        {
            return;
        }

        foreach (var competition in CompetitionObjectList.All)
        {
            competition.CompleteEntries();
        }
    }
}
