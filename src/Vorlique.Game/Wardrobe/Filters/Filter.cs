/*
 * Lists the tags by which wardrobe items are filtered, in numbered blocks that share a name
 * prefix. Member names matter as much as numbers: ClothingObjectFilterHelper strips the prefix to
 * get a display name and finds Taste members by parsing their names. Renaming a member can
 * therefore change what players read or make a lookup fail at run time.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>A tag of a wardrobe item. Some are authored in the catalogue, others follow the state of the game.</summary>
public enum Filter
{
    /// <summary>
    /// Also the answer of GetFilterByName for a name it does not know.
    /// </summary>
    None = 0,

    /// <summary>
    /// The numbers are not bit flags: 3 is ExclusivePremium, not owned and unowned together.
    /// Combine filters in a FilterSet.
    /// </summary>
    ExclusiveOwned = 1,
    /// <summary>
    /// AddFilter takes ExclusiveOwned out when this goes in, and the reverse.
    /// </summary>
    ExclusiveUnowned = 2,
    ExclusivePremium = 3,
    ExclusiveNewArrival = 4,
    ExclusiveHot = 5,
    ExclusiveUnreleased = 6,
    ExclusiveFavorite = 7,
    ExclusiveLuxury = 8,
    /// <summary>
    /// Ignored while filtering a tab in which no item carries it, so that tab is not left empty on
    /// its account.
    /// </summary>
    ExclusiveJudgesLove = 9,

    ColorWhite = 64,
    ColorBlack = 65,
    ColorGray = 66,
    ColorBlue = 67,
    ColorBrown = 68,
    ColorCyan = 69,
    ColorGreen = 71,
    ColorNude = 73,
    ColorOrange = 74,
    ColorPink = 75,
    ColorPurple = 76,
    ColorRed = 77,
    ColorYellow = 79,

    SeasonFall = 128,
    SeasonSpring = 129,
    SeasonSummer = 130,
    SeasonWinter = 131,

    OccasionAthleisure = 256,
    OccasionCasual = 257,
    OccasionFormal = 258,
    OccasionNightOut = 259,
    OccasionThemed = 260,

    OtherDailyCompetitionReward = 320,
    OtherCompetitionReward = 321,
    OtherLevelupReward = 322,
    OtherNewUnworn = 323,
    OtherClothingPack = 324,
    OtherClubReward = 325,

    StyleColorful = 500,
    StylePlain = 501,
    StyleGlitter = 502,
    StyleTransparent = 503,
    /// <summary>
    /// Has no display name, so GetFilterName answers with the member name.
    /// </summary>
    StyleUnused1 = 504,
    StyleUnused2 = 505,
    StyleCutOut = 506,
    StyleCropped = 507,
    StyleOversized = 508,
    StyleChunky = 509,
    StyleLoose = 510,
    StylePuffy = 511,
    StyleRegular = 512,
    StyleSlim = 513,
    StyleHighWaisted = 514,
    StylePatterned = 515,
    StyleTraditional = 516,
    StyleShiny = 517,

    StyleHaircutBangs = 700,
    StyleHaircutStraight = 701,
    StyleHaircutWavy = 702,
    StyleHaircutCurly = 703,
    StyleHaircutHairdo = 704,
    StyleHaircutBraided = 705,

    StyleShoeFlat = 750,
    StyleShoeHeeled = 751,

    StyleBagAcrossBody = 800,
    StyleBagShoulder = 801,
    StyleBagClutch = 802,

    // What the judges love, named as in DressStyle.
    TasteClassic = 900, TasteBusiness = 901, TasteRomantic = 902, TasteCute = 903, TasteGlam = 904, TasteEdgy = 905,
    TasteStreet = 906, TasteSporty = 907, TasteOutdoor = 908, TasteCosy = 909, TasteBeach = 910, TasteBoho = 911,

    ModelShort = 1500,
    ModelMedium = 1501,
    ModelLong = 1502,
    ModelShortSleeved = 1550,
    ModelMidSleeved = 1551,
    ModelLongSleeved = 1552,
    ModelSleeveless = 1553,

    MaterialLeather = 1600,
    MaterialDenim = 1601,

    Requirement1 = 1650,
    Requirement2 = 1651,
    Requirement3 = 1652,
}
