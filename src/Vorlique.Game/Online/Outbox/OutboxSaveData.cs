using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

public class OutboxSaveData : SaveData
{
    public List<Outgoing> waiting = [];
}

/// <summary>Where an older save keeps the results that the backend has yet to count.</summary>
public sealed class UncountedResultsSaveData : OutboxSaveData;
