/*
 * Supplies the gallery pages for the dressing scene, the room scene and two popups about new
 * items. Dressing chooses a competition, loads the scene, waits and then runs the page's own
 * steps. The private helpers equip clothes or replace the stock through the game's static state,
 * so the pages run them inside the game with player.Do, once the scene has been loaded.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class DressupGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        Dressing("DressupScene", player => player.Do(TryOnAnOutfit)),
        Dressing("DressupScene-requirement", player => player.Tap("1st Requirement")),
        Dressing("DressupScene-loved", player => player.Tap("Judges love"), each => each.JuryLikes.Count),
        Dressing("DressupScene-types", player => player.Tap("Bottoms")),
        Dressing("DressupScene-locks", player => player.Do(StockOneOfEachLock)),
        Dressing("DressupScene-filters", player =>
        {
            player.Tap("Filter");
            player.Tap("#Red");
            player.Tap("#Unowned");
        }) with { Overlaps = true },
        Dressing("DressupScene-nothing", player => player.Do(() => ClothingObjectFilterHelper.AddFilter(Filter.ExclusiveFavorite))),
        Dressing("DressupScene-colours", player =>
        {
            player.Do(() => ClothingObjectFilterHelper.SetActiveGroupedClothingType(Catalogue.Tabs.Single(tab => tab.Name == "Hair")));
            // Index 2 needs at least three clothes in the Hair tab. This step comes first because
            // the next one reads ClothingObject.Current and takes its last alternative.
            player.Do(() => EventManager.EquipClothingObject(ClothingObjectFilterHelper.CurrentFilteredClothes[2]));
            player.Do(() => EventManager.EquipClothingObject(ClothingObject.Current!.Alternatives[^1]));
        }),
        Dressing("DressupScene-packs", player => player.Tap("Packs")),
        Dressing("DressupScene-pack", player =>
        {
            player.Tap("Packs");
            player.Tap("Parisian Chic");
        }),
        Dressing("DressupScene-backgrounds", player => player.Tap("Places")),
        Dressing("DressupScene-cart", player =>
        {
            player.Do(TryOnAnOutfit);
            player.Tap("#Cart");
        }),
        Dressing("DressupScene-cart-special", player =>
        {
            player.Do(TryOnWhatIsNotForSale);
            player.Tap("#Cart");
        }),
        GalleryPage.Of("RoomScene", () => Scenes.Load(SceneNames.ROOM_SCENE_NAME)),
        Dressing("NewArrivalsPopup", player => player.Do(NewArrivalsSystem.OpenNewArrivalsPopup)),
        Dressing("NewContentPopup", player => player.Do(() => BaseScene.Instance!.OpenPopup<Popup>(PopupNames.NEW_CONTENT_POPUP_NAME))),
    ];

    /// <summary>
    /// The competition with the highest score from lines is used, or the one with the most hard
    /// requirements if lines is null. The loved page scores by JuryLikes instead, to get the
    /// longest list of likes.
    /// </summary>
    private static GalleryPage Dressing(string name, Action<Player> play, Func<CompetitionObject, int>? lines = null) => new(name, player =>
    {
        player.Do(() =>
        {
            // Current is set before the load, so the scene starts with the chosen competition.
            CompetitionObject.Current = CompetitionObjectList.All.MaxBy(lines ?? (each => each.RequirementsHardHolders.Count));
            Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        });
        player.Wait(1);
        play(player);
    });

    private static void StockOneOfEachLock()
    {
        // Keeps the first item for each pair of lock and premium flag. Two plain Coins items, a
        // premium Coins item and a plain Bucks item would leave three.
        ClothingObjectFilterHelper.SetAvailableClothes(
            ClothingObjectFilterHelper.CurrentAvailableClothes.DistinctBy(item => (item.Price.ContentLock, item.Price.IsPremium)));
        // The filters are updated after the stock is replaced, so that they work on the reduced
        // list.
        ClothingObjectFilterHelper.FullFiltersReupdate();
    }

    private static void TryOnAnOutfit()
    {
        TryOn(ClothingType.Shoes, ContentLockType.Coins);
        TryOn(ClothingType.Purse, ContentLockType.Bucks);
        TryOn(ClothingType.Skirt, ContentLockType.Coins);
        TryOn(ClothingType.Top, ContentLockType.Coins);
    }

    /// <summary>
    /// None of these four locks is Coins or Bucks, so the cart shows pieces that cannot simply be
    /// paid for, along with the catalogue's last background.
    /// </summary>
    private static void TryOnWhatIsNotForSale()
    {
        TryOn(ClothingType.Dress, ContentLockType.Competitions);
        TryOn(ClothingType.Shoes, ContentLockType.ClothingPackReward);
        TryOn(ClothingType.Haircut, ContentLockType.LevelingReward);
        TryOn(ClothingType.Purse, ContentLockType.Ads);
        EventManager.RequestNewBackground(Catalogue.Backgrounds[^1]);
    }

    /// <summary>
    /// Equips the cheapest item of the type that has this lock; on a tie the first one wins. If
    /// nothing matches, MinBy gives null and that is what EquipClothingObject receives.
    /// </summary>
    private static void TryOn(ClothingType type, ContentLockType lockType) => EventManager.EquipClothingObject(
        Catalogue.ClothesOf(type).Where(item => item.Price.ContentLock == lockType).MinBy(item => item.Price.Amount));
}
