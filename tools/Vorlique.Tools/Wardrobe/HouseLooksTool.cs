/*
 * Builds the house-looks command, which draws outfits from the house players' pools onto numbered
 * sheets. Run joins a player to a world to read the competitions, takes up to five looks for each,
 * and hands them to ShotSheet thirty at a time. ShotOf turns the item ids of a look into one
 * drawable cell.
 */
using System.CommandLine;
using SkiaSharp;
using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class HouseLooksTool : ITool
{
    private const int LooksPerCompetition = 5;
    private const int LooksPerSheet = 30;

    public Command CreateCommand()
    {
        var folder = new Argument<string>("DIR") { Description = "Where the sheets go." };
        var command = new Command("house-looks", "Picture what the house players wear to each competition.") { folder };
        command.SetAction(arguments => Run(arguments.GetRequiredValue(folder)));
        return command;
    }

    private static void Run(string folder)
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(new PlayerOptions { FullSpeed = true });
        // ToList finishes reading the competitions inside the player's call; the pools are queried
        // afterwards, as the loop below asks for looks.
        var looks = player.Get(() => CompetitionObjectList.All.Select(competition => (competition.Name, competition.ServerID)).ToList())
            .SelectMany(each => world.PoolOf(each.ServerID).Take(LooksPerCompetition).Select(ids => (each.Name, ids)));
        // A last, smaller chunk still gets its own sheet: 31 looks make house-1.png with 30 and
        // house-2.png with one.
        foreach (var (index, page) in looks.Chunk(LooksPerSheet).Index())
        {
            var file = Path.Combine(folder, FormattableString.Invariant($"house-{index + 1}.png"));
            player.Do(() => ShotSheet.Write(file, [.. page.Select(look => ShotOf(look.Name, look.ids))], Shot.Views["full"]));
            Console.WriteLine(file);
        }
    }

    private static Shot ShotOf(string label, int[] ids)
    {
        var look = Loadout.FromIds(ids);
        var model = Shot.Of(label, AssetBundleWrapper.ClothesBundle, Stylist.SkinOf(look.Clothes));
        // The background goes first so that the model stands on it. Its rectangle reaches beyond
        // the full view on all sides, so no edge shows. Only the inner shot's drawing is used; the
        // sheet prints the outer label.
        return new Shot(label, canvas =>
        {
            look.Background.Sprite.DrawOn(canvas, SKRect.Create(-140, -60, 1280, 2276));
            model.Draw(canvas);
        });
    }
}
