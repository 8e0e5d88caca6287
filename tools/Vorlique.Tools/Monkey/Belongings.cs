using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>
/// What she owns of the catalogue, inside a game. Like the price of money spent, the picture of a thing, or of the pack that brings it,
/// stands on the screen before it is hers, or soon after.
/// </summary>
internal static class Belongings
{
    /// <summary>In this time after a save was loaded, the game makes up for what the save lacks.</summary>
    private const double SecondsOfRepair = 5;

    private static HashSet<CatalogueObject>? known;
    private static double loadedAt;
    private static HashSet<Picture?> seen = [];

    // The other colours of an item come with it, and what a model cannot go without is always there.
    private static IEnumerable<CatalogueObject> Owned =>
    [
        .. Catalogue.Clothes.Where(item =>
            !item.IsAlternative && (item.IsOwned() || Catalogue.MandatoryTypes.IsDefaultClothingObject(item))),
        .. Catalogue.Packs.Where(pack => pack.IsOwned()),
        .. Catalogue.Backgrounds.Where(background => background.IsOwned()),
    ];

    private static IEnumerable<Picture?> PicturesShown => Stage.Root.FindAll<Image>().Select(image => image.Picture);

    public static void Begin()
    {
        FileDatabase.OnDataLoaded += () => (known, loadedAt) = (null, Clock.RealTime);
        EventManager.OnBoughtItem.SubscribeForGood(_ => seen.UnionWith(PicturesShown));
        EventManager.OnRewardClaimed.SubscribeForGood(_ => seen.UnionWith(PicturesShown));
    }

    public static string[] Take() => [.. Owned.Select(thing => thing.ToString())];

    /// <summary>What is hers and was never shown, and what was hers.</summary>
    public static IEnumerable<string> Differences()
    {
        // The first skins and haircuts are only lent.
        if (Clock.RealTime - loadedAt < SecondsOfRepair
            || !Glance.IsSettled()
            || !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.CustomizationFinished))
        {
            return [];
        }

        var (owned, pictures) = (Owned.ToHashSet(), PicturesShown.ToHashSet());
        seen.UnionWith(pictures);
        known ??= owned;
        var untold = owned.Except(known).Where(thing => !PicturesOf(thing).Any(seen.Contains)).ToList();
        string[] differences =
        [
            .. untold.Select(thing => $"Nothing has shown her how she came by {thing}."),
            .. known.Except(owned).Select(thing => $"She has lost {thing}."),
        ];
        known.UnionWith(owned.Except(untold));
        seen = Transition.IsBusy ? seen : pictures;
        return differences;
    }

    /// <summary>The cart sells a pack under the picture of the piece that she has put on.</summary>
    private static IEnumerable<Picture?> PicturesOf(ClothingCategoryObject pack) =>
        pack.Clothes.Select(item => item.Visual).Append(pack.Visual);

    private static IEnumerable<Picture?> PicturesOf(CatalogueObject thing) => thing switch
    {
        BackgroundObject background => [background.Sprite],
        ClothingObject item =>
        [
            .. item.Alternatives.Append(item).Select(colour => colour.Visual),
            .. Catalogue.Packs.Where(pack => pack.Contains(item)).SelectMany(PicturesOf),
            .. from level in PlayerLevelSystem.PlayerLevels
               from slot in level.Rewards
               where slot.LevelReward.Items.Contains(item)
               select slot.LevelReward.Items[0].Visual,
        ],
        _ => PicturesOf((ClothingCategoryObject)thing),
    };
}
