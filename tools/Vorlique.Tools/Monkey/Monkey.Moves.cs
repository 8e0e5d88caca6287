using static System.FormattableString;

namespace Vorlique.Tools;

internal sealed partial class Monkey
{
    // The first is valid as a name and as a password, and comes up often enough to register an account and to sign in to it again.
    private static readonly string[] Words =
        ["bananas42", "Coco", " ", "<b>bold", "a/b.c#$[0]", "{0}\"\\", "Zoë 👗", "مرحبا", "-1", new('W', 300)];

    private static readonly (int Width, int Height)[] Windows = [(540, 960), (416, 1134), (768, 960), (1280, 720)];
    private static readonly double[] Eagerness = [0, 0.5, 1, 1];
    private static readonly double[] Pauses = [0, 0, 0.1, 0.2, 0.3, 0.5, 0.5, 0.5, 1];
    private static readonly double[] Lags = [0, 0, 0.1, 0.5, 2];
    private static readonly double[] SkippedHours = [0.02, 0.1, 0.5, 2, 8, 24, 24, 60, 24 * 40];

    private readonly Dictionary<string, int> tapsByKind = [];
    private (int Width, int Height) window = Windows[0];
    private double eagerness = 1;
    private bool isOffline;

    private (double Weight, Action Make)[] Moves =>
    [
        (760, TapControl),
        (60, DoubleTap),
        (50, TapAnywhere),
        (45, Drag),
        (35, TurnWheel),
        (25, Linger),
        (8, SkipTime),
        (5, ChangeLag),
        (2, Draw),
        (1, Resize),
        (watchdog.IsLost ? 0 : 3, SwitchConnection),
        (watchdog.IsLost ? 0 : 0.6, Restart),
        (watchdog.IsLost ? 0 : 0.4, Crash),
    ];

    private Vector2 AnyPoint => new(dice.Next(window.Width), dice.Next(window.Height));

    private Vector2 AnyControl => glance.Targets is [] ? AnyPoint : Pick(glance.Targets).Point;

    private static string Show(Vector2 point) => Invariant($"{point.X:0} {point.Y:0}");

    /// <summary>Prefers the kinds of control that it has tapped least; when it is eager, also those that lead on.</summary>
    private Target ChooseTarget()
    {
        if (glance.Targets is [])
        {
            return new Target("", "nothing", AnyPoint);
        }

        eagerness = Chance(0.02) ? Pick(Eagerness) : eagerness;
        var kind = Pick(
            [.. glance.Targets.GroupBy(target => target.Kind)],
            kind => kind.Max(Appeal) * Math.Pow(kind.Count() / (1.0 + tapsByKind.GetValueOrDefault(kind.Key)), 0.75 - eagerness / 2));
        tapsByKind[kind.Key] = tapsByKind.GetValueOrDefault(kind.Key) + 1;
        return Pick([.. kind], Appeal);

        double Appeal(Target target) => Math.Pow(target.Pull, eagerness);
    }

    private void TapControl() => Tap(ChooseTarget(), Pick(Pauses));

    private void TapAnywhere() => Tap(new Target("", "anywhere", AnyPoint), Pick(Pauses));

    /// <summary>The second tap goes to the same place, or to another control of the screen as it was.</summary>
    private void DoubleTap()
    {
        var first = ChooseTarget();
        Tap(first, pause: 0);
        Tap(Chance(0.6) ? first : ChooseTarget(), Pick(Pauses));
    }

    private void Tap(Target target, double pause)
    {
        Diary.Did(Invariant($"tap {target.Name} at {Show(target.Point)}, wait {pause} s"));
        taps++;
        watchdog.CountTap();
        player.Tap(target.Point.X, target.Point.Y, pause);
    }

    private void Drag()
    {
        var (from, to) = (Chance(0.5) ? AnyControl : AnyPoint, AnyPoint);
        Diary.Did($"drag {Show(from)} {Show(to)}");
        player.Drag(from.X, from.Y, to.X, to.Y, seconds: dice.NextDouble() / 2);
    }

    private void TurnWheel()
    {
        var (point, notches) = (AnyControl, dice.Next(-8, 6));
        Diary.Did(Invariant($"scroll {Show(point)} {notches}"));
        player.Scroll(point.X, point.Y, notches);
    }

    private void Type()
    {
        if (Chance(0.3))
        {
            var key = Pick(Enum.GetValues<Key>());
            Diary.Did($"key {key}");
            player.Press(key);
            return;
        }

        var word = Chance(0.6) ? Words[0] : Pick(Words);
        Diary.Did($"type {word[..Math.Min(word.Length, 20)]}");
        if (Chance(0.8))
        {
            player.Press(Key.SelectAll);
        }

        player.Type(word);
    }

    private void Linger()
    {
        var seconds = dice.Next(1, 6);
        Diary.Did(Invariant($"wait {seconds} s"));
        player.Wait(seconds);
    }

    private void SkipTime()
    {
        var hours = Pick(SkippedHours);
        Diary.Did(Invariant($"skip {hours} h"));
        player.Skip(TimeSpan.FromHours(hours));
    }

    private void ChangeLag()
    {
        var seconds = Pick(Lags);
        Diary.Did(Invariant($"lag {seconds} s"));
        player.SetLag(seconds);
    }

    private void Draw()
    {
        Diary.Did("draw");
        player.Get(HeadlessGame.Photograph);
    }

    private void Resize()
    {
        window = Pick(Windows);
        Diary.Did(Invariant($"resize {window.Width} {window.Height}"));
        player.Resize(window.Width, window.Height);
    }

    private void SwitchConnection()
    {
        isOffline = !isOffline;
        Diary.Did(isOffline ? "offline" : "online");
        (isOffline ? player.GoOffline : (Action)player.GoOnline)();
    }

    private void Restart()
    {
        Diary.Did("restart");
        window = Windows[0];
        watchdog.Restart();
        watchdog.CheckFiles();
    }

    private void Crash()
    {
        Diary.Did("crash");
        window = Windows[0];
        player.Kill();
        player.Open();
    }
}
