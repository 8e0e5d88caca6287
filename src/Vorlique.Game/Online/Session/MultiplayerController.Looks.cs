/*
 * Passes conversions between a loadout and its id list on to Loadout, both ways.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    public static List<int> ConstructIDListFromLoadout(Loadout loadout) => loadout.ToIds();

    public static Loadout DeconstructIDListToLoadout(IReadOnlyList<int>? ids) => Loadout.FromIds(ids);
}
