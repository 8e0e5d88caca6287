namespace Vorlique.Tools;

// What a player does and sees. A target is a visible text or "#" and a node's name; points are pixels of her screenshots.
public sealed partial class Player
{
    private const double Patience = 5;
    private const double LongPatience = 60;
    private const double ReactionTime = 0.5;

    /// <summary>Pixels that the finger on a pulsing control moves, without the control going anywhere.</summary>
    private const float PulseReach = 12;

    public string Scene => Get(() => Scenes.ActiveName);

    /// <summary>The names of the open popups, the topmost last.</summary>
    public string[] Popups => Get(ScreenReader.Popups);

    /// <summary>The visible texts in drawing order, without markup.</summary>
    public string[] Texts => Get(ScreenReader.Texts);

    /// <summary>The scene, the popups, the texts and the controls that can be tapped.</summary>
    public string Look() => Get(ScreenReader.Describe);

    /// <summary>Whether the target is on screen right now. Part of a text is enough.</summary>
    public bool CanSee(string target) => Get(() => ScreenReader.Shows(target));

    /// <summary>Whether the target is on screen, enabled and uncovered right now.</summary>
    public bool CanTap(string target) => Aim(target).Obstacle is null;

    /// <summary>Fails unless the target is on screen or soon appears.</summary>
    public void Sees(string target, double seconds = Patience) =>
        Insist(() => CanSee(target), seconds, () => $"\"{target}\" is not on screen.");

    /// <summary>Fails unless the target is absent or soon goes.</summary>
    public void DoesNotSee(string target, double seconds = Patience) =>
        Insist(() => !CanSee(target), seconds, () => $"\"{target}\" is still on screen.");

    /// <summary>Taps the target as soon as she can, then lets the game react for a moment.</summary>
    public void Tap(string target, double thenWait = ReactionTime)
    {
        var point = Locate(target);
        Tap(point.X, point.Y, thenWait);
    }

    public void Tap(float x, float y, double thenWait = ReactionTime)
    {
        Press(x, y);
        Release();
        Wait(thenWait);
    }

    /// <summary>Taps where the tutorial's finger points, or else the screen's main button. False when there is neither.</summary>
    public bool Follow()
    {
        var before = Get(Signposts.Next);
        Wait(ReactionTime);
        if (Get(Signposts.Next) is not { } point || before is null || Vector2.Distance(before.Value, point) > PulseReach)
        {
            return false;
        }

        Tap(point.X, point.Y);
        return true;
    }

    /// <summary>Where to tap the target, once it can be tapped and has stopped sliding.</summary>
    public Vector2 Locate(string target)
    {
        var (aim, tries) = (Aim(target), 0);
        Insist(
            () =>
            {
                (var before, aim) = (aim, Aim(target));
                return aim.Obstacle is null && ++tries > 1 && (Vector2.Distance(before.Point, aim.Point) < 1 || tries > 60);
            },
            Patience,
            () => $"\"{target}\" cannot be tapped: {aim.Obstacle}.");
        return aim.Point;
    }

    public void Drag(float fromX, float fromY, float toX, float toY, double seconds = 0.3)
    {
        Press(fromX, fromY);
        var steps = Math.Max(1, (int)(seconds / World.Pace.TotalSeconds));
        for (var step = 1; step <= steps; step++)
        {
            MoveTo(float.Lerp(fromX, toX, (float)step / steps), float.Lerp(fromY, toY, (float)step / steps));
        }

        Release();
        Wait(ReactionTime);
    }

    public void Press(float x, float y) => Act(() => Hand.Press(new Vector2(x, y)));

    public void MoveTo(float x, float y) => Act(() => Hand.MoveTo(new Vector2(x, y)));

    public void Release()
    {
        Act(Hand.Release);
        Do(Hand.Withdraw);
    }

    /// <summary>Turns the wheel over a point; positive notches turn it away from her, which scrolls up and zooms in.</summary>
    public void Scroll(float x, float y, float notches)
    {
        Act(() => Hand.TurnWheel(new Vector2(x, y), notches));
        Wait(ReactionTime);
    }

    /// <summary>Scrolls the list that holds the target until it is in view.</summary>
    public void ScrollTo(string target)
    {
        Insist(() => Get(() => Hand.ScrollTowards(target)), LongPatience / 2, () => $"\"{target}\" could not be scrolled into view.");
        Wait(ReactionTime);
    }

    /// <summary>Types into the field that has the focus.</summary>
    public void Type(string text) => Act(() => Hand.Type(text));

    public void Press(Key key) => Act(() => Hand.Press(key));

    /// <summary>Pastes what anyone in her world last copied.</summary>
    public void Paste() => Press(Key.Paste);

    /// <summary>Writes what she sees as a PNG file.</summary>
    public void Shot(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, Get(HeadlessGame.Photograph));
    }

    /// <summary>Resizes her window, which starts at 540 × 960 pixels.</summary>
    public void Resize(int width, int height) => Act(() => HeadlessGame.Resize(width, height));

    private Aim Aim(string target) => Get(() => ScreenReader.AimAt(target));

    private void Act(Action input)
    {
        Do(input);
        World.Frame();
    }

    private void Insist(Func<bool> condition, double seconds, Func<string> complaint)
    {
        if (!World.RunUntil(condition, seconds))
        {
            throw Failure(complaint());
        }
    }
}
