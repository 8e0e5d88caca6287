/*
 * Plays one game at random, step by step, and keeps a diary of it. The constructor joins a player
 * to the troop's world, Begin prepares the save, and then each Step takes a fresh glance, has the
 * watchdog check it and follows the first branch whose condition holds. CheckCounts compares the
 * tally between steps, and Account describes the end of a run that went wrong. The monkey's
 * choices come from one seeded source, so the order of the branches and of the draws within them
 * is part of what a seed means.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Tools;

/// <summary>Plays at random on a slow device.</summary>
internal sealed partial class Monkey
{
    /// <summary>Whatever they hold is hers, whether or not the game is closed just now.</summary>
    private static readonly string[] Giving =
        [nameof(RewardsPopup), nameof(LootboxCardSelectionPopup), nameof(DailyRewardSimplifiedPopup)];

    private readonly Troop troop;
    private readonly StartingSave save;
    private readonly int seed;
    private readonly Random dice;
    private readonly Player player;
    private readonly Watchdog watchdog;
    private readonly Tally tally;
    /// <summary>
    /// Null until the first Step, so whatever reads it must run within or after a step.
    /// </summary>
    private Glance glance = null!;
    private bool sparesTheSave;

    public Monkey(Troop troop, int seed, StartingSave save, TextWriter? tracer)
    {
        (this.troop, this.seed, this.save) = (troop, seed, save);
        // Gives the two saves of a seed different dice: seed 3 yields 6 for New and 7 for
        // Advanced.
        dice = new Random(seed * 2 + (int)save);
        Diary = new Diary(tracer, name: Invariant($"monkey {1 + seed / Troop.SeedsApart}"));
        // The dice are used here already: the offset is a whole hour from -11 to 12, and its draw
        // comes before those of the first step.
        player = troop.World.Join(new PlayerOptions
        {
            FirstRun = save == StartingSave.New,
            WaitsForLoading = false,
            BeforeStart = Witness.Begin,
            Seed = seed,
            TimeZone = TimeZoneInfo.CreateCustomTimeZone("Monkey", TimeSpan.FromHours(dice.Next(-11, 13)), null, null),
        });
        watchdog = new Watchdog(player);
        tally = new Tally(player, troop.Refusals);
    }

    public Player Player => player;

    public Diary Diary { get; }

    public int Taps { get; private set; }

    /// <summary>The first lines of the warnings logged so far, and how often each came.</summary>
    public IEnumerable<string> Warnings => player.Log
        .Where(line => line.StartsWith("Warning", StringComparison.Ordinal))
        .CountBy(line => line.Split('\n')[0])
        .Select(warning => $"{warning.Value} × {warning.Key}");

    public void Begin()
    {
        // The names of everything that could be visited; the tool subtracts the visited ones from
        // them at the end.
        Diary.Screens = player.Get(() => Scenes.Names.Concat(ScreenReader.PopupNames()).ToArray());
        if (save == StartingSave.Advanced)
        {
            Advance();
        }
    }

    /// <summary>
    /// The branches run from the urgent to the ordinary. A Chance in a condition is rolled only
    /// when all before it have failed, so moving a branch changes how often the later ones are
    /// reached as well as the course of every seed.
    /// </summary>
    public void Step(bool sparingTheSave)
    {
        sparesTheSave = sparingTheSave;
        glance = player.Get(Glance.Take);
        // Filtered before the diary, the watchdog and the choice of a target see the glance, so
        // that ChooseTarget cannot pick a control that ends a save which is to be spared.
        glance = glance with { Targets = Array.FindAll(glance.Targets, target => !(sparesTheSave && target.EndsTheSave)) };
        Diary.Saw(glance);
        watchdog.Check(glance);
        // Being lost settles it without a roll. One result serves both branches below, so the
        // connection is restored first and an outdated version waits for a later step.
        var endsTrouble = watchdog.IsLost || Chance(glance.Scene == SceneNames.LOADING_SCENE_NAME ? 0.3 : 0.04);
        if (endsTrouble && isOffline)
        {
            SwitchConnection();
        }
        else if (endsTrouble && troop.IsOutdated)
        {
            SwitchVersion();
        }
        else if (glance.IsSuspended && Chance(0.7))
        {
            WatchToTheEnd();
        }
        else if (Array.Exists(glance.Popups, Giving.Contains) && Chance(0.03))
        {
            Restart();
        }
        else if (Chance(glance.Targets is [] ? 0.12 : 0.015))
        {
            // Mostly while the game is busy behind an overlay, where a mishap does the most harm.
            Pick(Mishaps, mishap => mishap.Weight).Make();
        }
        else if (glance.Targets is [] && Chance(0.5) && !(isOffline && glance.Scene == SceneNames.LOADING_SCENE_NAME))
        {
            Diary.Did("wait for a control");
            watchdog.AwaitControls();
        }
        else if (errand.Count > 0 && !watchdog.IsLost && Chance(0.97))
        {
            WalkOn();
        }
        else if (errand.Count == 0 && glance.Tutorial == TutorialStatus.Finish && Chance(0.04))
        {
            SetOut();
        }
        else if (errand.Count == 0 && glance.Tutorial == TutorialStatus.SecondCityReached && Chance(0.1))
        {
            // The tutorial leads past the shop here, where a newcomer may well look in.
            errand = new(TakeTheFreeItem);
        }
        else if (glance.IsTyping && Chance(0.5))
        {
            Type();
        }
        else
        {
            Pick(Moves, move => move.Weight).Make();
        }
    }

    public void CheckCounts()
    {
        // Goes by what the last Step was told. When the save need not be spared she may sign out
        // or delete the account, and the counts are not compared.
        if (sparesTheSave)
        {
            tally.Check();
        }
    }

    /// <summary>A picture of its screen and its last steps.</summary>
    public string Account() => $"picture: {Photograph()}\n{Diary.LastSteps}";

    /// <summary>
    /// Runs inside the game. Wealth and wardrobe lie between 0 and 1: a wealth of 0.5 gives 50,000
    /// coins, 250 bucks, 100 cherries and 10 tokens, and a wardrobe of 0.5 unlocks about half of
    /// the clothes, with one roll for each.
    /// </summary>
    private static void Endow(double wealth, double wardrobe, int stars)
    {
        Ledger.Give(CoinsSystem.Wallet, (int)(wealth * 100_000));
        Ledger.Give(BucksSystem.Wallet, (int)(wealth * 500));
        Ledger.Give(CherriesSystem.Wallet, (int)(wealth * 200));
        Ledger.Give(TokensSystem.Wallet, (int)(wealth * 20));
        Progress.EarnStars(stars);
        Progress.HaveEntered(stars / 3);
        foreach (var item in Catalogue.Clothes.Where(_ => Dice.Source.NextDouble() < wardrobe))
        {
            item.Unlock();
        }
    }

    private void Advance()
    {
        // Endow works on the game's own systems, so the game must have loaded before it is called.
        player.Until(HeadlessGame.HasLoaded);
        // Cubing makes most players poor: a roll of 0.5 leaves a wealth of 0.125, or 12,500 coins.
        // The values are drawn here, outside the game, from the monkey's own dice.
        var (wealth, wardrobe, stars) = (Math.Pow(dice.NextDouble(), 3), dice.NextDouble(), dice.Next(12, 200));
        player.Do(() => Endow(wealth, wardrobe, stars));
        var cities = player.Get(() => CityObjectList.All.Select(city => city.Name).ToArray());
        // Opens from four cities up to all of them, so the list must hold at least four. With 4
        // drawn, she stands in one of the first four, and the fourth is the last to be opened.
        var open = dice.Next(4, cities.Length + 1);
        player.StandIn(cities[dice.Next(open)], openUpTo: cities[open - 1]);
    }

    private string Photograph()
    {
        // The name holds only the seed and the save, so a later run of the same pair writes to the
        // same path.
        var path = Path.Combine(Path.GetTempPath(), $"vorlique-monkey-{seed}-{save}.png");
        if (!player.IsOpen)
        {
            return "none";
        }

        player.AllowError("");
        player.Shot(path);
        return path;
    }

    /// <summary>
    /// NextDouble stays below 1, so a probability of 1 always holds and 0 never does; either way
    /// one draw is used up.
    /// </summary>
    private bool Chance(double probability) => dice.NextDouble() < probability;

    /// <summary>
    /// Walks along the weights until the draw is used up. With weights 1 and 3 a roll of 0.5 gives
    /// 2; the first leaves 1, the second takes it below zero and is chosen. The last choice stands
    /// in when rounding leaves a remainder or all weights are 0. The list must not be empty, and
    /// weightOf is called more than once for a choice, so it must give the same answer each time.
    /// </summary>
    private T Pick<T>(IReadOnlyList<T> choices, Func<T, double>? weightOf = null)
    {
        weightOf ??= _ => 1;
        var left = dice.NextDouble() * choices.Sum(weightOf);
        return choices.FirstOrDefault(choice => (left -= weightOf(choice)) < 0, choices[^1]);
    }
}
