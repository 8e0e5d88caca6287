/*
 * Gives the dress-up tests a small, known stock on top of the shipped content. The test classes
 * take it as a fixture, so the tests of one class share its content folder, while Start opens a
 * new game on that folder, fixes both balances and enters the dress-up scene. Enter can also be
 * called on a running game, for instance after a restart. Worn and Money read the state of the
 * running game, so tests hand them to player.Get instead of calling them directly. Dispose
 * releases the content copy only; a test disposes its own player.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Dressup;

/// <summary>The shipped content plus one item for each way of getting one, few enough to be on screen together.</summary>
public sealed class Boutique : IDisposable
{
    /// <summary>
    /// These ids must match the ones in Designs and lie above 90000, because Worn and Enter tell
    /// this stock from the shipped items by that bound alone.
    /// </summary>
    public const int RedTop = 90001;
    public const int BlueTop = 90002;
    public const int AdTop = 90003;
    public const int RedSkirt = 90010;
    public const int PackSkirt = 90011;
    public const int Shoes = 90020;
    public const int Hair = 90030;
    public const int DyedHair = 90031;
    public const int BatchTop = 90040;
    public const int Batch = 77;
    public const int Pack = 1000;

    /// <summary>
    /// Nine ids, of which the picker counts seven: the rose hair is just an alternative of the
    /// raven one, and the top of batch 77 is not offered either.
    /// </summary>
    private const string Designs = """
        [
          { "template": "ringer-tee", "name": "Tee", "type": "Top", "tags": ["OccasionCasual"],
            "taste": { "formality": [2, 2], "weather": [1, 5], "styles": ["Classic"] }, "colourways": [
            { "id": 90001, "colour": "cherry", "level": 1, "lock": "Coins", "price": 100 },
            { "id": 90002, "colour": "navy", "level": 1, "lock": "Coins", "price": 150 },
            { "id": 90003, "colour": "navy", "lock": "Ads" } ] },
          { "template": "pleated-midi", "name": "Skirt", "type": "Skirt", "colourways": [
            { "id": 90010, "colour": "cherry", "level": 1, "lock": "Coins", "price": 250 },
            { "id": 90011, "colour": "sage", "lock": "ClothingPackReward", "pack": 1000 } ] },
          { "template": "briefs", "name": "Shoes", "type": "Shoes", "colourways": [
            { "id": 90020, "colour": "black", "level": 1, "lock": "Bucks", "price": 4 } ] },
          { "template": "lashes", "name": "Hair", "type": "Haircut", "colourways": [
            { "id": 90030, "colour": "raven", "level": 1, "lock": "Coins", "price": 90,
              "alternatives": [{ "id": 90031, "colour": "rose" }] } ] },
          { "template": "ringer-tee", "name": "Novelty", "type": "Top", "colourways": [
            { "id": 90040, "colour": "sage", "level": 1, "lock": "Coins", "price": 70, "batch": 77 } ] }
        ]
        """;

    private readonly ContentCopy content = new ContentCopy().With("catalogue/clothes/zz-tests.json", Designs);

    public static ClothingObject Item(int id) => Catalogue.FindClothing(id)!;

    public static string Tile(int id) => $"#Item {id}";

    /// <summary>Those of this boutique's items that the scene's look holds, by id.</summary>
    public static int[] Worn() => [.. LoadoutObject.Current!.Loadout.Clothes.Select(item => item.Id).Where(id => id > 90000).Order()];

    public static (int Coins, int Bucks) Money() => (CoinsSystem.Wallet.Balance, BucksSystem.Wallet.Balance);

    /// <summary>Opens the dress-up scene for a competition that asks for a red top and any skirt, with only these items in stock.</summary>
    public static void Enter(Player player)
    {
        player.Do(() =>
        {
            // The taste repeats that of the first tee in Designs, and red is the liked colour. So
            // the red top is what the judges love, while the navy one in the same cut is not.
            CompetitionObject.Current = new CompetitionObject
            {
                Id = 199,
                ServerID = 199,
                Name = "Scarlet Day",
                JuryLikes = [Filter.OccasionCasual, Filter.ColorRed],
                Taste = new([2, 2], [1, 5], [DressStyle.Classic]),
                RequirementsHardHolders =
                [
                    new(new RequirementClothingTypes(ClothingType.Top), new RequirementFilters(Filter.ColorRed)),
                    new(new RequirementClothingTypes(ClothingType.Skirt)),
                ],
            };
            Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        });
        player.Wait(1);
        player.Do(() =>
        {
            // Narrowing waits until the scene has had its second to come up, and the filters are
            // then run again so that the tiles show the new stock.
            ClothingObjectFilterHelper.SetAvailableClothes(Catalogue.Clothes.Where(item => item.Id > 90000));
            ClothingObjectFilterHelper.FullFiltersReupdate();
        });
    }

    public Player Start(int coins = 1000, int bucks = 10)
    {
        var player = Player.Start(new PlayerOptions { ContentFolder = content.Folder });
        player.Do(() =>
        {
            // Adding the difference sets the balance exactly, whatever a new save starts with: for
            // 350 wanted and 500 held, it adds -150.
            CoinsSystem.Wallet.Add(coins - CoinsSystem.Wallet.Balance);
            BucksSystem.Wallet.Add(bucks - BucksSystem.Wallet.Balance);
        });
        Enter(player);
        return player;
    }

    public void Dispose() => content.Dispose();
}
