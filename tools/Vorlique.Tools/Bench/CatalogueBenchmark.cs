/*
 * Times the wardrobe's catalogue and picker on a large generated catalogue, then checks what
 * memory trying on clothes leaves behind. RunAsync does its work through one player, and the steps
 * build on each other: the catalogue is read, the picker opened on it, and only then are filters
 * and tabs changed. The try-ons come last, on a stage added for them.
 */
using System.Diagnostics;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using Picker = Vorlique.Game.Wardrobe.ClothingObjectFilterHelper;

namespace Vorlique.Tools;

internal sealed class CatalogueBenchmark : IBenchmark
{
    private const double LimitMilliseconds = 40;
    private const int TryOns = 400;

    public string Name => "catalogue";

    public string Description => "Reading, filtering and trying on a catalogue of 10,000 items.";

    public Task RunAsync(BenchReport report)
    {
        using var content = LargeCatalogue.Create();
        using var player = Player.Start(new PlayerOptions { ContentFolder = content.Folder, FullSpeed = true });
        report.Note("items", player.Get(() => Catalogue.Clothes.Count), "");
        report.AtMost("reading the catalogue", player.Get(() => Time(Catalogue.Read)), 500, "ms");
        report.Note("opening the picker", player.Get(() => Time(OpenPicker)), "ms");

        // Sorted ascending, so the middle entry is the median and the last the slowest.
        var filters = player.Get(TimeFilterChanges);
        report.Note("changing a filter, median", filters[filters.Count / 2], "ms");
        report.AtMost("changing a filter, slowest", filters[^1], LimitMilliseconds, "ms");
        // The picker was opened on the first tab. Going backwards from the last makes each call a
        // change to another tab.
        var tabs = player.Get(() => Catalogue.Tabs.Reverse().Max(tab => Time(() => Picker.SetActiveGroupedClothingType(tab))));
        report.AtMost("changing the tab, slowest", tabs, LimitMilliseconds, "ms");

        player.Do(() => Stage.Add(LookStage.Build(new DressupMavette(), out _)));
        var settled = MegabytesAfterTryingOn(player, first: 0);
        // The first 400 items fill the caches and set the baseline. This round takes items 400 to
        // 799, so the catalogue needs at least 800.
        var grown = MegabytesAfterTryingOn(player, first: TryOns);
        report.AtMost($"memory gained over {TryOns} more try-ons", grown - settled, 40, "MB");
        return Task.CompletedTask;
    }

    private static double MegabytesAfterTryingOn(Player player, int first)
    {
        foreach (var index in Enumerable.Range(first, TryOns))
        {
            player.Do(() => EventManager.EquipClothingObject(Catalogue.Clothes[index]));
            player.Wait(0.1);
            player.Do(() => HeadlessGame.Photograph());
        }

        return Memory.ResidentMegabytes();
    }

    private static void OpenPicker()
    {
        Picker.SetAvailableClothes(Catalogue.Clothes);
        Picker.SetActiveGroupedClothingType(Catalogue.Tabs[0]);
    }

    /// <summary>Switches each filter on and off, reading every chip's count as the filter menu does.</summary>
    private static List<double> TimeFilterChanges()
    {
        Action<Filter>[] changes = [Picker.AddFilter, Picker.RemoveFilter];
        // The query runs only when it is sorted below. Each filter is added and then removed
        // before the next one's turn, giving two times per filter.
        var times = Picker.CurrentAvailableFilters.SelectMany(filter => changes.Select(change => Time(() =>
        {
            change(filter);
            Picker.RemoveInvalidExcludedFilters(Picker.GetAllFilters());
        })));
        return [.. times.Order()];
    }

    private static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
