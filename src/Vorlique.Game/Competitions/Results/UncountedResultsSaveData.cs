/*
 * Keeps the queue of uncounted results between sessions, oldest first.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

public sealed class UncountedResultsSaveData : SaveData
{
    public List<UncountedResult> waiting = [];
}
