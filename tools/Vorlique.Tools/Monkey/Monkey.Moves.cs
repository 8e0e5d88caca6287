/*
 * Holds the random moves a monkey can make and the weights by which one is drawn. Step draws from
 * Moves when nothing more pressing applies, and calls some of the other methods here directly.
 * They read the glance taken at the start of that step, so a move acts on the screen as it was
 * then. Each move that plays writes to the diary before it acts on the player, so a step that
 * throws is already on record. Random choices come from the shared dice, and one more or one fewer
 * draw changes the rest of a seeded run.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Tools;

internal sealed partial class Monkey
{
    // The first is valid as a name and as a password, and comes up often enough to register an account and to sign in to it again.
    private static readonly string[] Words =
        ["bananas42", "Coco", " ", "<b>bold", "a/b.c#$[0]", "{0}\"\\", "Zoë 👗", "مرحبا", "-1", new('W', 300)];

    /// <summary>
    /// The exponent put on a target's pull: 0 makes all pulls equal, 1 lets them count in full. As
    /// 1 stands here twice, half of the picks give full eagerness.
    /// </summary>
    private static readonly double[] Eagerness = [0, 0.5, 1, 1];
    private static readonly double[] Pauses = [0, 0, 0.1, 0.2, 0.3, 0.5, 0.5, 0.5, 1];

    /// <summary>
    /// Counted when a target is chosen, not when it is tapped, and kept for the whole run. A
    /// DoubleTap that repeats its first target therefore adds one.
    /// </summary>
    private readonly Dictionary<string, int> tapsByKind = [];
    private double eagerness = 1;

    /// <summary>
    /// Built anew on each read, so the weights follow the current glance. In the tutorial they add
    /// up to 1097, of which TapControl has about 69%; when the watchdog wants guiding,
    /// FollowTheGuide has 5000 of 5977, about 84%. A weight of 0 rules a move out.
    /// </summary>
    private (double Weight, Action Make)[] Moves =>
    [
        (760, TapControl),
        (glance.Tutorial == TutorialStatus.Finish ? 0 : watchdog.NeedsGuiding ? 5000 : 120, FollowTheGuide),
        (60, DoubleTap),
        (50, TapAnywhere),
        (45, Drag),
        (35, TurnWheel),
        (25, Linger),
        (glance is { Scene: SceneNames.COMPETITIONMAP_SCENE_NAME, Popups: [], Tutorial: TutorialStatus.Finish } ? 4 : 0, OpenSignIn),
        (2, Draw),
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

        // Chance comes last, so the dice are rolled only when she is lost and an exit is on the
        // screen.
        if (watchdog.IsLost && Array.FindAll(glance.Targets, target => target.LeadsOut) is [_, ..] exits && Chance(0.3))
        {
            return Pick(exits);
        }

        // Changes about once in fifty choices and otherwise carries over, so she plays in phases
        // of one temper.
        eagerness = Chance(0.02) ? Pick(Eagerness) : eagerness;
        // Draws a kind first, then one of its targets, so that a long list does not drown a single
        // button. At eagerness 1, four tiles with pull 1 and one earlier tap weigh (4 / 2) to the
        // power 0.25, about 1.19, while a lone untapped button with pull 60 weighs 60.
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
        Taps++;
        watchdog.CountTap();
        player.Tap(target.Point.X, target.Point.Y, pause);
    }

    private void FollowTheGuide()
    {
        Diary.Did("follow the guide");
        player.Follow();
    }

    private void Drag()
    {
        var (from, to) = (Chance(0.5) ? AnyControl : AnyPoint, AnyPoint);
        Diary.Did($"drag {Show(from)} {Show(to)}");
        player.Drag(from.X, from.Y, to.X, to.Y, seconds: dice.NextDouble() / 2);
    }

    private void TurnWheel()
    {
        // From -8 to 5 notches, as the upper bound is exclusive; 0 can come up too.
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

        // The first word comes up in 64% of cases: 60% directly, and a tenth of the other 40%.
        var word = Chance(0.6) ? Words[0] : Pick(Words);
        // Only the first 20 characters go into the diary, while the whole word is typed.
        Diary.Did($"type {word[..Math.Min(word.Length, 20)]}");
        if (Chance(0.8))
        {
            player.Press(Key.SelectAll);
        }

        player.Type(word);
        if (Chance(0.5))
        {
            Diary.Did("key Enter");
            player.Press(Key.Enter);
        }
    }

    private void Linger()
    {
        var seconds = dice.Next(1, 6);
        Diary.Did(Invariant($"wait {seconds} s"));
        player.Wait(seconds);
    }

    private void WatchToTheEnd()
    {
        Diary.Did("watch the advertisement to its end");
        player.Wait(HouseAdPlayer.CountdownSeconds + Reaction);
    }

    // The way through the settings is too long to be found often.
    private void OpenSignIn()
    {
        Diary.Did("open the sign-in");
        player.Do(() => SignInButton.SignIn(AuthenticationMethod.Google));
    }

    private void Draw()
    {
        Diary.Did("draw");
        // The picture is thrown away; the move is made only to run the drawing.
        player.Get(HeadlessGame.Photograph);
    }
}
