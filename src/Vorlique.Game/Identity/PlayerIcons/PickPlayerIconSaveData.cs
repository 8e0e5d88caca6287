using Vorlique.Game.Core;

namespace Vorlique.Game.Identity;

public class PickPlayerIconSaveData : SaveData
{
    /// <summary>The bought sets, in the order of buying.</summary>
    public List<PlayerIconType>? unlocked = [];
}
