using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The player's entry in a list of who is there. The backend removes it with her connection.</summary>
internal sealed class PresenceEntry(DatabaseReference entry)
{
    private int latestStep;
    private int stepsUnderWay;

    public bool IsWanted { get; private set; }

    /// <summary>Whether the backend holds the entry, as far as its answers tell.</summary>
    public bool IsStored { get; private set; }

    public bool IsChanging => stepsUnderWay > 0;

    /// <summary>Writes or removes the entry. A later call overtakes an earlier one.</summary>
    public async Task Set(bool wanted)
    {
        IsWanted = wanted;
        var step = ++latestStep;
        stepsUnderWay++;
        var worked = await (wanted ? entry.SetAsync(0) : entry.RemoveAsync()).Succeeds();
        stepsUnderWay--;
        if (step == latestStep)
        {
            IsStored = wanted && worked;
        }
    }
}
