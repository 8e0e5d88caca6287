/*
 * Reads a play script line by line and carries out each command on the current player of the cast.
 * Run skips blank lines and comments and hands the rest to Perform, which picks a step by the verb
 * and by whether the remaining words are all numbers, then runs it. A command that fails throws,
 * and Run reports it and stops there. Between lines the script keeps only the recording folder,
 * the number of pictures taken and, in the cast, who is playing.
 */
using System.Globalization;
using Vorlique.Game.Economy;

namespace Vorlique.Tools;

/// <summary>The commands of ./dev play, one to a line.</summary>
public sealed class PlayScript(Cast cast, TextWriter output)
{
    /// <summary>
    /// Also the message for any line that Perform does not recognise, so a command added there must
    /// be added here.
    /// </summary>
    public const string Commands = """
        tap TEXT | tap #name | tap X Y | drag X1 Y1 X2 Y2 | scroll X Y NOTCHES | scroll TEXT | type TEXT | key NAME
        wait 2s | skip 8h | until TEXT | expect TEXT | look | log | shot FILE.png | resize W H | restart | offline | online
        scene NAME | vote N | record DIR | as NAME | entries N | bucks N | result STARS | paste | close | kill | open
        sleep 8h | rewind 8h
        """;

    /// <summary>Long enough for toasts and confetti to be gone.</summary>
    private const double TimeToRest = 4;

    /// <summary>
    /// Null until a record command; from then on each tap on a text or name is pictured first.
    /// </summary>
    private string? recordFolder;
    /// <summary>
    /// Runs on when the folder changes, so numbers do not start again at 001.
    /// </summary>
    private int tapsRecorded;

    public PlayScript(Player player, TextWriter output) : this(new Cast(player), output)
    {
    }

    /// <summary>
    /// Asked anew at each use, because the as command changes it. The first use starts that
    /// player's game.
    /// </summary>
    private Player Player => cast.Current;

    /// <summary>Runs the script up to its first failure, which it reports. Returns whether there was none.</summary>
    public bool Run(TextReader script)
    {
        // Only the end of the script gives null; an empty line gives "" and is skipped below.
        while (script.ReadLine()?.Trim() is { } line)
        {
            if (line is "" or ['#', ..])
            {
                continue;
            }

            // Other exceptions are not failures of the script and pass on to the caller.
            try
            {
                Perform(line);
            }
            catch (Exception error) when (error is PlayException or IOException)
            {
                output.WriteLine($"FAILED {line}: {error.Message}");
                return false;
            }
        }

        return true;
    }

    private static float[]? Numbers(string text)
    {
        // One word that is not a finite number spoils the whole: "10 20" gives two numbers, while
        // "Level 2", an empty text or a doubled space gives null. Perform relies on this to tell
        // coordinates from text.
        var numbers = Array.ConvertAll(
            text.Split(' '), word => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : float.NaN);
        return numbers.All(float.IsFinite) ? numbers : null;
    }

    private static TimeSpan Duration(string text)
    {
        // Splits "500ms" into "500" and "ms"; a bare "2" leaves no unit and counts as seconds. "2
        // s" is refused, since the space left after the 2 makes a second, empty word. Negative
        // amounts are refused too, and rewind turns the sign itself.
        var amount = text.TrimEnd("msdh".ToCharArray());
        return (Numbers(amount), text[amount.Length..]) switch
        {
            ([>= 0 and var count], "ms") => TimeSpan.FromMilliseconds(count),
            ([>= 0 and var count], "s" or "") => TimeSpan.FromSeconds(count),
            ([>= 0 and var count], "m") => TimeSpan.FromMinutes(count),
            ([>= 0 and var count], "h") => TimeSpan.FromHours(count),
            ([>= 0 and var count], "d") => TimeSpan.FromDays(count),
            _ => throw new PlayException($"\"{text}\" is not a duration such as 500ms, 2s, 5m, 8h or 1d."),
        };
    }

    private void OpenScene(string name) => Player.Do(() => Scenes.Load(name));

    private void GiveBucks(int count) => Player.Do(() => BucksSystem.Wallet.Add(count));

    private void Vote(int count)
    {
        for (var vote = 0; vote < count; vote++)
        {
            // The vote follows even if neither control appears within the time, so that
            // Player.Vote decides what happens then.
            Player.World.RunUntil(() => Player.CanTap("Let's vote") || Player.CanTap("#LeftLook"), TimeToRest);
            Player.Vote();
        }
    }

    private void Tap(string target)
    {
        if (recordFolder is not null)
        {
            // The picture must be taken at rest and before the tap, so that it shows the screen on
            // which the point lies. The line written for it reads like "120 640 DIR/001.png". Taps
            // given by coordinates do not come through here and are not recorded.
            Player.Wait(TimeToRest);
            var point = Player.Locate(target);
            var picture = Path.Combine(recordFolder, FormattableString.Invariant($"{++tapsRecorded:000}.png"));
            Player.Shot(picture);
            output.WriteLine(FormattableString.Invariant($"{point.X:0} {point.Y:0} {picture}"));
        }

        Player.Tap(target);
    }

    private void Perform(string line)
    {
        var verb = line.Split(' ')[0];
        var rest = line[verb.Length..].Trim();
        // The order of the arms matters: "tap 10 20" is a point, while "tap 10" has too few
        // numbers and falls through to the later arm that looks for the text "10". A number out of
        // range, as in "result 6", matches no arm and ends in the list of commands. Fractions are
        // cut off where a whole number is needed, so "vote 2.9" votes twice.
        Action step = (verb, Numbers(rest)) switch
        {
            ("tap", [var x, var y]) => () => Player.Tap(x, y),
            ("drag", [var x1, var y1, var x2, var y2]) => () => Player.Drag(x1, y1, x2, y2),
            ("scroll", [var x, var y, var notches]) => () => Player.Scroll(x, y, notches),
            ("resize", [>= 1 and var width, >= 1 and var height]) => () => Player.Resize((int)width, (int)height),
            ("look", _) => () => output.WriteLine(Player.Look()),
            ("log", _) => () => output.WriteLine(string.Join('\n', Player.Log)),
            ("scene", _) when rest != "" => () => OpenScene(rest),
            ("vote", [var count]) => () => Vote((int)count),
            ("record", _) when rest != "" => () => recordFolder = rest,
            ("as", _) when rest != "" => () => cast.SwitchTo(rest),
            ("entries", [var count]) => () => Player.WithEntries((int)count),
            ("bucks", [>= 0 and var count]) => () => GiveBucks((int)count),
            ("result", [>= 1 and <= 5 and var stars]) => () => Player.TakeResult((int)stars),
            ("paste", _) => Player.Paste,
            ("close", _) => Player.Close,
            ("kill", _) => Player.Kill,
            ("open", _) => Player.Open,
            ("restart", _) => () => Player.Restart(),
            ("offline", _) => Player.GoOffline,
            ("online", _) => Player.GoOnline,
            ("wait", _) => () => Player.Wait(Duration(rest).TotalSeconds),
            ("skip", _) => () => Player.Skip(Duration(rest)),
            ("sleep", _) => () => Player.World.MoveWallClock(Duration(rest)),
            ("rewind", _) => () => Player.World.MoveWallClock(-Duration(rest)),
            ("key", _) when Enum.TryParse<Key>(rest, ignoreCase: true, out var key) => () => Player.Press(key),
            ("tap", _) when rest != "" => () => Tap(rest),
            ("scroll", _) when rest != "" => () => Player.ScrollTo(rest),
            ("type", _) when rest != "" => () => Player.Type(rest),
            ("until", _) when rest != "" => () => Player.Sees(rest, seconds: 60),
            ("expect", _) when rest != "" => () => Player.Sees(rest, seconds: 0),
            ("shot", _) when rest != "" => () => Player.Shot(rest),
            _ => throw new PlayException($"The commands are:\n{Commands}"),
        };
        // Durations are read only now, as the step runs, and a bad one still reaches Run as a
        // PlayException.
        step();
    }
}
