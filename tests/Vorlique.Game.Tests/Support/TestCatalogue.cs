/*
 * Adds a small set of clothes to a copy of the game's content and starts players on that copy. The
 * constants name the ids that the JSON in Designs defines, so tests can speak of a red winter top
 * instead of a number. Tests get players through Start, or through Options when they need to
 * change more, and look items up with Item and Items. Dispose comes last, because the players'
 * options point into the copied folder.
 */
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>The shipped content plus a few items of known tags and prices, so that new clothes never change these tests.</summary>
public sealed class TestCatalogue : IDisposable
{
    /// <summary>
    /// The clothing ids must match those in Designs, and must stay above 90000, since TestIds tells
    /// these items from the shipped ones by that bound alone.
    /// </summary>
    public const int RedWinterTop = 90001;
    public const int BlueWinterTop = 90002;
    public const int BlueSummerTop = 90003;
    public const int FreeTop = 90004;
    public const int RetiredTop = 90005;
    /// <summary>
    /// Has a price of 10 although its lock is LevelingReward, unlike DailyTop, a reward without a
    /// price.
    /// </summary>
    public const int LevelTop = 90006;
    public const int DailyTop = 90007;
    public const int RedSpringSkirt = 90010;
    public const int PackSkirt = 90011;
    public const int Dress = 90020;
    public const int Jacket = 90030;
    public const int Vest = 90031;
    public const int Swimsuit = 90040;
    public const int Heels = 90050;
    public const int Clutch = 90060;
    public const int Beanie = 90070;
    public const int Hair = 90080;
    /// <summary>
    /// Listed among the alternatives of Hair, not as a colourway of its own, so its entry has no
    /// level, lock or price.
    /// </summary>
    public const int DyedHair = 90081;
    public const int Mouth = 90090;
    /// <summary>
    /// The alternative of Mouth whose "body" is 70005, the same number as DeepSkin; change both
    /// together.
    /// </summary>
    public const int MouthOnDeepSkin = 90091;
    public const int RoseTattoo = 90100;
    public const int FernTattoo = 90101;

    /// <summary>
    /// The pack ids repeat the "pack" values in Designs: 1000 holds PackSkirt, 1010 holds both
    /// tattoos.
    /// </summary>
    public const int ClothesPack = 1000;
    public const int TattooPack = 1010;
    /// <summary>
    /// Designs does not define the skins, so these two ids rely on the shipped content.
    /// </summary>
    public const int FairSkin = 70001;
    public const int DeepSkin = 70005;

    /// <summary>
    /// The three winter and summer tops differ in colour, tags, level, lock and price at once: a
    /// filter for SeasonWinter finds 90001 and 90002 among them, and one for Coins finds 90001 and
    /// 90003. Changing a value here changes what such tests should expect.
    /// </summary>
    private const string Designs = """
        [
          { "template": "ringer-tee", "name": "Tee", "type": "Top", "colourways": [
            { "id": 90001, "colour": "cherry", "tags": ["SeasonWinter"], "level": 2, "lock": "Coins", "price": 80 },
            { "id": 90002, "colour": "navy", "tags": ["SeasonWinter", "MaterialDenim"], "level": 2, "lock": "Bucks", "price": 3 },
            { "id": 90003, "colour": "sky", "print": "dots", "tags": ["SeasonSummer"], "level": 1, "lock": "Coins", "price": 50 },
            { "id": 90004, "colour": "white", "lock": "Free" },
            { "id": 90005, "colour": "black", "level": 1, "lock": "Coins", "price": 10, "versions": { "max": 3 } },
            { "id": 90006, "colour": "black", "lock": "LevelingReward", "price": 10 },
            { "id": 90007, "colour": "black", "lock": "DailyCompetitionReward" } ] },
          { "template": "pleated-midi", "name": "Skirt", "type": "Skirt", "colourways": [
            { "id": 90010, "colour": "cherry", "tags": ["SeasonSpring"], "level": 3, "lock": "Coins", "price": 60 },
            { "id": 90011, "colour": "sage", "lock": "ClothingPackReward", "pack": 1000 } ] },
          { "template": "ringer-tee", "name": "Dress", "type": "Dress", "colourways": [{ "id": 90020, "lock": "Free" }] },
          { "template": "ringer-tee", "name": "Jacket", "type": "Jacket", "colourways": [{ "id": 90030, "lock": "Free" }] },
          { "template": "ringer-tee", "name": "Vest", "type": "Jacket", "sleeveless": true, "colourways": [
            { "id": 90031, "lock": "Free" }] },
          { "template": "briefs", "name": "Swimsuit", "type": "Swimwear", "colourways": [{ "id": 90040, "lock": "Free" }] },
          { "template": "briefs", "name": "Heels", "type": "Shoes", "height": 42, "colourways": [{ "id": 90050, "lock": "Free" }] },
          { "template": "test-clutch03", "name": "Clutch", "type": "Purse", "colourways": [{ "id": 90060, "lock": "Free" }] },
          { "template": "briefs", "name": "Beanie", "type": "Hat", "hair": "Squeeze", "colourways": [
            { "id": 90070, "colour": "gray", "lock": "Competitions" } ] },
          { "template": "lashes", "name": "Hair", "type": "Haircut", "colourways": [
            { "id": 90080, "colour": "raven", "level": 1, "lock": "Coins", "price": 90,
              "alternatives": [{ "id": 90081, "colour": "rose" }] } ] },
          { "template": "mouth-soft", "name": "Mouth", "type": "Lipstick", "colourways": [
            { "id": 90090, "colour": "rose", "level": 1, "lock": "Coins", "price": 70,
              "alternatives": [{ "id": 90091, "body": 70005 }] } ] },
          { "template": "briefs", "name": "Tattoo", "type": "TattooChest", "colourways": [
            { "id": 90100, "lock": "ClothingPackReward", "pack": 1010 },
            { "id": 90101, "lock": "ClothingPackReward", "pack": 1010 } ] }
        ]
        """;

    /// <summary>
    /// The clutch has a template of its own, test-clutch03, so a drawing of that name must come
    /// with it; an empty SVG is enough. The other designs name templates that are not added here.
    /// </summary>
    private readonly ContentCopy content = new ContentCopy()
        .With("catalogue/clothes/zz-tests.json", Designs)
        .With("model/skins/test-clutch03.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1000 2000"/>""");

    /// <summary>
    /// The "!" only quiets the compiler: for an id that is not found, the null goes on to the
    /// caller and fails where it is first used.
    /// </summary>
    public static ClothingObject Item(int id) => Catalogue.FindClothing(id)!;

    public static List<ClothingObject> Items(params int[] ids) => [.. ids.Select(Item)];

    /// <summary>The ids of those items that are this catalogue's own.</summary>
    public static int[] TestIds(IEnumerable<ClothingObject> items) => [.. items.Select(item => item.Id).Where(id => id > 90000)];

    public PlayerOptions Options => new() { ContentFolder = content.Folder };

    public Player Start() => Player.Start(Options);

    public void Dispose() => content.Dispose();
}
