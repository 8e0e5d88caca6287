/*
 * Draws looks given on the command line onto the model and writes them to one PNG. Run loads the
 * skeleton, turns the view text into a rectangle, then passes each look to Dress, which builds a
 * skin from named pieces, and to Shoot, which makes one shot of it or a strip of animation frames.
 * An unknown name, print or view raises a FormatException, which Run prints before returning 1.
 */
using System.CommandLine;
using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>Shows drawings on the model before they have a catalogue record.</summary>
internal sealed class TryOnTool : ITool
{
    private const string Skin = "#F3C6A5";
    private const string Bare =
        $"body:{Skin}+arms:{Skin}+features-golden+mouth-soft:#D9646E+lashes+liner-fine:#2B171B+bralette:#EBD9E6+briefs:#EBD9E6";

    /// <summary>
    /// The arguments and options are fields because Run looks values up by the same objects that
    /// CreateCommand registers.
    /// </summary>
    private readonly Argument<string> file = new("file") { Description = "The PNG to write." };
    private readonly Argument<string[]> looks = new("looks")
    {
        Description = "One cell each: skins joined by +, each as name[@print][:#RRGGBB], such as ringer-tee@stripes:#D6336C+pleated-midi.",
        Arity = ArgumentArity.OneOrMore,
    };

    private readonly Option<string> view = new("--view")
    {
        Description = $"What to show: {string.Join(", ", Shot.Views.Keys)}, or x,y,width,height.",
        DefaultValueFactory = _ => "full",
    };

    private readonly Option<bool> flat = new("--flat") { Description = "Leave the model unposed, as she is drawn, under a grid." };
    private readonly Option<string> animation = new("--animation") { Description = "Show eight frames of this animation for each look." };

    public Command CreateCommand()
    {
        var command = new Command("try-on", "Picture the model wearing any drawings.") { file, looks, view, flat, animation };
        command.SetAction(Run);
        return command;
    }

    /// <summary>
    /// Named views win; otherwise the text must hold exactly four numbers, so "0,0,500,800" is a
    /// rectangle 500 wide and 800 high at the origin. A part that is no number also ends in a
    /// FormatException, from float.Parse.
    /// </summary>
    private static SKRect ParseView(string text) => Shot.Views.TryGetValue(text, out var named)
        ? named
        : text.Split(',').Select(float.Parse).ToArray() is [var x, var y, var width, var height]
            ? SKRect.Create(x, y, width, height)
            : throw new FormatException($"\"{text}\" is not a view.");

    private static Skin Dress(SkeletonData data, string look)
    {
        var skin = new Skin(look);
        // The base goes first, so a look's pieces are set after it and can take over a slot entry
        // that it filled.
        foreach (var piece in $"{Bare}+{look}".Split('+', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = piece.Split(':');
            // A piece with no colon offers its name here, and whatever fails to parse as a colour
            // gets the default tint.
            var tint = Color.TryParse(parts[^1], out var colour) ? colour : Color.Hex(0xD6336C);
            var (name, print) = parts[0].Split('@') is [var plain, var printName] ? (plain, $"@{printName}") : (parts[0], "");
            var template = data.FindSkin(name) ?? throw new FormatException($"No skin \"{name}\".");
            foreach (var (slot, entry, attachment) in template.Entries)
            {
                var picture = data.FindPicture(attachment.Picture.Name.Replace("#", $"{print}#"))
                    ?? throw new FormatException($"No print \"{print}\".");
                skin.SetAttachment(slot, entry, attachment.WithPicture(picture, tint));
            }
        }

        return skin;
    }

    private static Shot UnderGrid(Shot shot, SKRect area) => shot with
    {
        Draw = canvas =>
        {
            // This is the shot passed in, not the copy being built, so the wrapper does not call
            // itself.
            shot.Draw(canvas);
            using var ink = new SKPaint { Color = new SKColor(0x700050C8), IsAntialias = true };
            for (var at = 0; at < 2000; at += 50)
            {
                canvas.DrawLine(0, at, 1000, at, ink);
                canvas.DrawLine(at, 0, at, 2000, ink);
                canvas.DrawText($"{at}", area.Left + 2, at - 2, SKTextAlign.Left, ShotSheet.Font, ink);
                canvas.DrawText($"{at}", at + 2, area.Top + 14, SKTextAlign.Left, ShotSheet.Font, ink);
            }
        },
    };

    private int Run(ParseResult arguments)
    {
        try
        {
            // The repository's own folder and not the build's copy, so that a redrawn file needs no build.
            var content = Path.Combine(AppContext.BaseDirectory, "../../../../content");
            _ = new Runtime(new RuntimeSettings { ContentFolder = content, DataFolder = Path.GetTempPath() });
            var data = SkeletonData.Load("model");
            var area = ParseView(arguments.GetRequiredValue(view));
            // Lazy: Dress and Shoot run when the next line spreads the shots, still inside the try
            // and before ShotSheet.Write is entered, so one bad look means no sheet.
            var shots = arguments.GetRequiredValue(looks).SelectMany(look => Shoot(arguments, data, Dress(data, look), area));
            ShotSheet.Write(arguments.GetRequiredValue(file), [.. shots], area);
            return 0;
        }
        catch (Exception error) when (error is ContentException or FormatException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    private IEnumerable<Shot> Shoot(ParseResult arguments, SkeletonData data, Skin skin, SKRect area)
    {
        // An animation takes precedence, so --flat has no effect beside it.
        if (arguments.GetValue(animation) is { } name)
        {
            return Shot.Strip(data, skin, data.FindAnimation(name) ?? throw new FormatException($"No animation \"{name}\"."));
        }

        var label = skin.Name.Split('+')[0];
        return arguments.GetValue(flat)
            ? [UnderGrid(Shot.Of(label, data, skin, skeleton => skeleton.Pose.Clear()), area)]
            : [Shot.Of(label, data, skin)];
    }
}
