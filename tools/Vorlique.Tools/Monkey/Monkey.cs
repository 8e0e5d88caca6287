using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Plays at random on a slow device. Whatever goes wrong throws a <see cref="PlayException"/> with the last steps.</summary>
internal sealed partial class Monkey : IDisposable
{
    private readonly World world = World.WithHousePlayers();
    private readonly StartingSave save;
    private readonly int seed;
    private readonly Random dice;
    private readonly Player player;
    private readonly Watchdog watchdog;
    private Glance glance = null!;
    private int taps;
    private bool sparesTheSave;

    public Monkey(int seed, StartingSave save, TextWriter? tracer = null)
    {
        (this.seed, this.save) = (seed, save);
        dice = new Random(seed * 2 + (int)save);
        Diary = new Diary(tracer);
        world.Pace = TimeSpan.FromSeconds(1) / 20;
        player = world.Join(new PlayerOptions
        {
            FirstRun = save == StartingSave.New,
            WaitsForLoading = false,
            Seed = seed,
            TimeZone = TimeZoneInfo.CreateCustomTimeZone("Monkey", TimeSpan.FromHours(dice.Next(-11, 13)), null, null),
        });
        watchdog = new Watchdog(player);
    }

    public Diary Diary { get; }

    /// <summary>The first lines of the warnings logged so far, and how often each came.</summary>
    public IEnumerable<string> Warnings => player.Log
        .Where(line => line.StartsWith("Warning", StringComparison.Ordinal))
        .CountBy(line => line.Split('\n')[0])
        .Select(warning => $"{warning.Value} × {warning.Key}");

    public void Play(int tapCount)
    {
        try
        {
            Diary.Screens = player.Get(() => Scenes.Names.Concat(ScreenReader.PopupNames()).ToArray());
            if (save == StartingSave.Advanced)
            {
                Advance();
            }

            while (taps < tapCount)
            {
                sparesTheSave = taps < tapCount * 0.8;
                Step();
            }

            Restart();
        }
        catch (Exception error)
        {
            var complaint = error is PlayException ? error.Message : error.ToString();
            throw new PlayException($"After {taps} taps: {complaint}\npicture: {Photograph()}\n{Diary.LastSteps}");
        }
    }

    public void Dispose() => world.Dispose();

    private static void Endow(double wealth, double wardrobe, int stars)
    {
        CoinsSystem.Wallet.Add((int)(wealth * 100_000));
        BucksSystem.Wallet.Add((int)(wealth * 500));
        CherriesSystem.Wallet.Add((int)(wealth * 200));
        TokensSystem.Wallet.Add((int)(wealth * 20));
        Progress.EarnStars(stars);
        foreach (var item in Catalogue.Clothes.Where(_ => Dice.Source.NextDouble() < wardrobe))
        {
            item.Unlock();
        }
    }

    private void Advance()
    {
        player.Until(HeadlessGame.HasLoaded);
        var (wealth, wardrobe, stars) = (Math.Pow(dice.NextDouble(), 3), dice.NextDouble(), dice.Next(12, 200));
        player.Do(() => Endow(wealth, wardrobe, stars));
        var cities = player.Get(() => CityObjectList.All.Select(city => city.Name).ToArray());
        var open = dice.Next(4, cities.Length + 1);
        player.StandIn(cities[dice.Next(open)], openUpTo: cities[open - 1]);
    }

    private void Step()
    {
        glance = player.Get(Glance.Take);
        glance = glance with { Targets = Array.FindAll(glance.Targets, target => !(sparesTheSave && target.EndsTheSave)) };
        Diary.Saw(glance);
        watchdog.Check(glance);
        var endsTrouble = watchdog.IsLost || Chance(glance.Scene == SceneNames.LOADING_SCENE_NAME ? 0.3 : 0.04);
        if (endsTrouble && isOffline)
        {
            SwitchConnection();
        }
        else if (endsTrouble && isOutdated)
        {
            SwitchVersion();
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
        else if (glance.IsTyping && Chance(0.5))
        {
            Type();
        }
        else
        {
            Pick(Moves, move => move.Weight).Make();
        }
    }

    private string Photograph()
    {
        var path = Path.Combine(Path.GetTempPath(), $"vorlique-monkey-{seed}-{save}.png");
        if (!player.IsOpen)
        {
            return "none";
        }

        player.AllowError("");
        player.Shot(path);
        return path;
    }

    private bool Chance(double probability) => dice.NextDouble() < probability;

    private T Pick<T>(IReadOnlyList<T> choices, Func<T, double>? weightOf = null)
    {
        weightOf ??= _ => 1;
        var left = dice.NextDouble() * choices.Sum(weightOf);
        return choices.FirstOrDefault(choice => (left -= weightOf(choice)) < 0, choices[^1]);
    }
}
