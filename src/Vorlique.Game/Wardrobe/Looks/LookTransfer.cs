using Vorlique.Game.Online;

namespace Vorlique.Game.Wardrobe;

/// <summary>A look as the session sends and receives it.</summary>
public static class LookTransfer
{
    extension(MultiplayerController)
    {
        public static List<int> ConstructIDListFromLoadout(Loadout loadout) => loadout.ToIds();

        public static Loadout DeconstructIDListToLoadout(IReadOnlyList<int>? ids) => Loadout.FromIds(ids);
    }
}
