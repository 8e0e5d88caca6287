using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Dressup;

public sealed class NewArrivalsSystemSaveData : SaveData
{
    /// <summary>The published statuses as they were when the player last heard of them.</summary>
    public List<BatchIDAndStatus> previousBatchIdAndStatusState = [];
}
