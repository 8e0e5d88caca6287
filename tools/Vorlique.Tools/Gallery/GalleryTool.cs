/*
 * Runs the gallery command, which photographs the pages of the IGallery classes and reports layout
 * faults. Run filters the pages and has Photograph handle them in parallel, each with its own
 * player. It then builds the contact sheets from the saved pictures, prints the faults and returns
 * 0 only if there are none. Without a filter, Unpictured also reports scenes and popups that have
 * no page.
 */
using System.CommandLine;
using System.Text.RegularExpressions;

namespace Vorlique.Tools;

internal sealed class GalleryTool : ITool
{
    /// <summary>
    /// Width to height is about 0.37 for the narrow shape and 0.8 for the wide one.
    /// </summary>
    private static readonly (string Name, int Width, int Height)[] OtherShapes = [("narrow", 416, 1134), ("wide", 768, 960)];

    public Command CreateCommand()
    {
        var folder = new Argument<string>("DIR") { Description = "Where the pictures go." };
        var only = new Option<string?>("--only") { Description = "Only pages whose name or gallery matches.", HelpName = "REGEX" };
        var shapes = new Option<bool>("--shapes") { Description = "Also keep the narrowest and widest pictures that have no fault." };
        var command = new Command("gallery", "Picture every scene and popup, and check their layout.") { folder, only, shapes };
        command.SetAction(arguments => Run(arguments.GetRequiredValue(folder), arguments.GetValue(only), arguments.GetValue(shapes)));
        return command;
    }

    private static int Run(string folder, string? only, bool keepShapes)
    {
        // Without --only the pattern is empty and matches every page. A gallery's class name
        // counts too, so "duels" selects all pages of DuelsGallery.
        var filter = new Regex(only ?? "", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
        var pages = Discovery.All<IGallery>()
            .SelectMany(gallery => gallery.Pages.Where(page => filter.IsMatch(page.Name) || filter.IsMatch(gallery.GetType().Name)))
            .ToList();
        // AsOrdered keeps the faults in page order although pages finish in a different one. The
        // check for missing pages needs the full set, so it runs only without a filter; a filter
        // that matches nothing is itself a fault. ToList completes the work before the pictures
        // are collected.
        var faults = pages.AsParallel().AsOrdered().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .SelectMany(page => Photograph(page, folder, keepShapes))
            .Concat((only is null ? Unpictured(pages) : pages is [] ? [$"No page matches \"{only}\"."] : []).AsParallel().AsOrdered())
            .ToList();

        // A page that failed before its shot has no file and is left off the sheets.
        var pictures = pages.Select(page => Path.Combine(folder, page.Name + ".png")).Where(File.Exists);
        var sheets = ContactSheet.WriteAll(pictures, folder);
        faults.ForEach(Console.WriteLine);
        Console.WriteLine($"{pages.Count} pages and {sheets} contact sheets (sheet-N.png) in {folder}; {faults.Count} faults");
        return faults is [] ? 0 : 1;
    }

    private static List<string> Photograph(GalleryPage page, string folder, bool keepShapes)
    {
        var faults = new List<string>();
        var path = Path.Combine(folder, page.Name + ".png");
        Directory.CreateDirectory(folder);
        // Removed first, so that a page that fails now cannot show its picture from an earlier
        // run.
        File.Delete(path);
        try
        {
            using var player = Player.Start(page.Options);
            page.Reach(player);
            player.Wait(page.Seconds);
            WaitOutBlink(player);
            player.Shot(path);
            var usual = Check(page, player);
            faults.AddRange(usual.Select(fault => $"{page.Name}: {fault}"));
            foreach (var (shape, width, height) in OtherShapes)
            {
                player.Resize(width, height);
                player.Wait(0.25);
                // Only faults new to this shape are kept: if the usual size gave A and this one
                // gives A and B, only B is reported.
                var found = Check(page, player).Except(usual).ToList();
                faults.AddRange(found.Select(fault => $"{page.Name} ({shape}): {fault}"));
                if (keepShapes || found.Count > 0)
                {
                    player.Shot(Path.Combine(folder, $"{page.Name}.{shape}.png"));
                }
            }
        }
        catch (Exception error)
        {
            // An exception becomes a fault, so the other pages still run and faults already found
            // are kept. A PlayException gives just its message, others their full text with the
            // stack trace.
            faults.Add($"{page.Name}: {(error is PlayException ? error.Message : error)}");
        }

        return faults;
    }

    private static string[] Check(GalleryPage page, Player player) =>
        [.. player.Get(LayoutCheck.Faults), .. page.Overlaps ? [] : player.Get(CoverCheck.Faults)];

    /// <summary>
    /// Waits at most 4 × 0.08 = 0.32 seconds; after that the picture is taken even if someone still
    /// blinks.
    /// </summary>
    private static void WaitOutBlink(Player player)
    {
        for (var tries = 0; tries < 4 && player.Get(IsAnyoneBlinking); tries++)
        {
            player.Wait(0.08);
        }
    }

    private static bool IsAnyoneBlinking() => Stage.Root.FindAll<SkeletonAnimation>()
        .Any(figure => figure.Skeleton.Data.Bones.Any(bone => bone.Name == "eyes" && figure.Skeleton.MotionOf(bone).GrowY < -0.2f));

    private static IEnumerable<string> Unpictured(List<GalleryPage> pages)
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        // ToArray collects the names while the player is still running, because the rest of the
        // query is evaluated after it has been disposed. Variants count for their screen:
        // "DressupScene-cart" is cut to "DressupScene".
        return player.Get(() => Scenes.Names.Concat(ScreenReader.PopupNames()).ToArray())
            .Except(pages.Select(page => page.Name.Split('-')[0]))
            .Select(screen => $"{screen}: it has no page in the gallery.");
    }
}
