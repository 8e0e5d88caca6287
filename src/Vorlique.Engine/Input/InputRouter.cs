namespace Vorlique.Engine;

/// <summary>Queues the host's events, in window pixels from the upper left corner, for the start of the next frame.</summary>
public sealed class InputRouter
{
    /// <summary>How quickly a press's velocity follows the pointer, per second, so that it reads the same at any frame rate.</summary>
    private const float VelocitySmoothing = 32;

    private const float DragThreshold = 20;
    private const double DoubleClickTime = 0.45;

    /// <summary>Whoever is still tapping after this long means what she sees by now.</summary>
    private const double TripleClickTime = 0.7;

    /// <summary>In a list the next row may have moved up under the finger, for a tap of its own. One sooner than this is never meant so.</summary>
    private const double QuickestTap = 0.25;

    private readonly Runtime runtime;
    private readonly Queue<Action> events = new();
    private Node? origin;
    private Node? pressed;
    private Node? clicked;
    private Node? dragged;
    private Node? touched;
    private Node? hovered;
    private Press? previous;
    private double previousTime;
    private double firstTime;
    private (Node? Control, ScrollView? List, double Time) lastClick = (null, null, double.NegativeInfinity);

    internal InputRouter(Runtime runtime) => this.runtime = runtime;

    public Cursor Cursor { get; private set; }

    /// <summary>The field being edited. While there is one the host turns text input on.</summary>
    public TextField? Focus { get; internal set; }

    internal Vector2 Position { get; private set; } = new(-1);
    internal Vector2 FrameDelta { get; private set; }
    internal Press? Press { get; private set; }
    internal bool WentDown { get; private set; }
    internal bool WentUp { get; private set; }

    public void PointerMove(Vector2 pixel) => events.Enqueue(() => MoveTo(runtime.ToStage(pixel)));

    public void PointerDown(Vector2 pixel)
    {
        PointerMove(pixel);
        events.Enqueue(BeginPress);
    }

    public void PointerUp(Vector2 pixel)
    {
        PointerMove(pixel);
        events.Enqueue(EndPress);
    }

    /// <param name="notches">Upward and rightward are positive.</param>
    public void Wheel(Vector2 notches) =>
        events.Enqueue(() => Nearest<IWheelHandler>(Pointer.HitTest(Position), handler => handler.OnWheel(notches, Position)));

    /// <param name="byWord">Makes the arrows, Backspace and Delete take a word instead of a character.</param>
    public void KeyDown(Key key, bool shift = false, bool byWord = false) => events.Enqueue(() =>
    {
        if (Focus is not null)
        {
            Focus.Press(key, shift, byWord);
        }
        else if (key == Key.Escape)
        {
            Stage.FindAll<Button>().LastOrDefault(button => button.AnswersEscape && Pointer.Reaches(button.Node))?.Click();
        }
    });

    public void Type(string text) => events.Enqueue(() => Focus?.Insert(text));

    /// <summary>The text that an input method is still putting together.</summary>
    public void Compose(string text) => events.Enqueue(() => Focus?.Compose(text));

    internal void Process()
    {
        var before = Position;
        (WentDown, WentUp) = (false, false);

        // Even the shortest press lasts into the next frame, so that whatever polls the pointer sees it.
        while (!WentDown && events.TryDequeue(out var next))
        {
            Log.Guard(next);
        }

        FrameDelta = WentDown ? default : Position - before;
        if (Press is not null && Clock.UnscaledDelta > 0)
        {
            var weight = 1 - MathF.Exp(-VelocitySmoothing * Clock.UnscaledDelta);
            Press.Velocity = Vector2.Lerp(Press.Velocity, FrameDelta / Clock.UnscaledDelta, weight);
        }

        Log.Guard(static router => router.UpdateHover(), this);
    }

    internal void CancelPress()
    {
        Press?.CanClick = false;
        EndPress();
    }

    private static Node? Nearest<T>(Node? node, Func<T, bool>? accepts = null)
    {
        for (; node is not null; node = node.Parent)
        {
            for (var i = 0; i < node.Components.Count; i++)
            {
                if (node.Components[i] is T handler and Component { IsRunning: true } && (accepts?.Invoke(handler) ?? true))
                {
                    return node;
                }
            }
        }

        return null;
    }

    private static void Tell<T>(Node? node, Action<T> call)
    {
        foreach (var component in node?.Components.ToArray() ?? [])
        {
            if (component is T handler && component.IsRunning)
            {
                Log.Guard(call, handler);
            }
        }
    }

    private void BeginPress()
    {
        CancelPress();
        var repeats = previous is not null
            && Clock.RealTime - previousTime <= DoubleClickTime
            && Vector2.Distance(previous.Start, Position) <= DragThreshold;
        var press = Press = new Press(Position) { Count = repeats ? previous!.Count + 1 : 1 };
        (previous, previousTime, firstTime) = (press, Clock.RealTime, repeats ? firstTime : Clock.RealTime);
        WentDown = true;
        var hit = Pointer.HitTest(Position);
        if (Focus is not null && hit?.FindAbove<TextField>() != Focus)
        {
            Focus.Blur();
        }

        (pressed, clicked) = (Nearest<IPressHandler>(hit), Nearest<IClickHandler>(hit));
        origin = hit;

        press.CanClick = Nearest<IDragHandler>(hit, static handler => handler.Catch()) is null && !EndsDoubleClick(clicked);
        Touch(Nearest<ITouchHandler>(hit), press);
        Tell<IPressHandler>(pressed, handler => handler.OnPointerDown(press));
    }

    // Such a click neither does the same again nor is it meant for what the first has brought under the finger.
    private bool EndsDoubleClick(Node? control)
    {
        var (last, list, time) = lastClick;
        var elapsed = Clock.RealTime - time;
        var handler = control?.Get<IClickHandler>();

        // A pooled row that was taken back meanwhile now stands for something else.
        if (control == last && handler is Component { LastEnabledAt: var since } && since <= time)
        {
            return elapsed <= DoubleClickTime && !handler.TakesQuickClicks;
        }

        var isInSameList = list is not null && list == control?.FindAbove<ScrollView>();
        return time >= firstTime && elapsed <= (isInSameList ? QuickestTap : TripleClickTime);
    }

    private void MoveTo(Vector2 position)
    {
        Position = position;
        if (Press is not { } press || press.Position == position)
        {
            return;
        }

        (press.Delta, press.Position) = (position - press.Position, position);
        Touch(Nearest<ITouchHandler>(Pointer.HitTest(position)), press);
        if (dragged is null && Vector2.Distance(press.Start, position) > DragThreshold)
        {
            BeginDrag(press);
        }

        Tell<IDragHandler>(dragged, handler => handler.OnDrag(press));
    }

    private void BeginDrag(Press press)
    {
        dragged = Nearest<IDragHandler>(origin, handler => handler.AcceptsDrag(press.Position - press.Start));
        if (dragged is null)
        {
            return;
        }

        press.CanClick = false;
        press.Delta = press.Position - press.Start;
        if (pressed != dragged)
        {
            Tell<IPressHandler>(pressed, handler => handler.OnPointerUp(press));
            pressed = null;
        }

        Tell<IDragHandler>(dragged, handler => handler.OnBeginDrag(press));
    }

    private void EndPress()
    {
        if (Press is not { } press)
        {
            return;
        }

        var (wasPressed, wasClicked, wasDragged, list) = (pressed, clicked, dragged, clicked?.FindAbove<ScrollView>());
        (Press, origin, pressed, clicked, dragged) = (null, null, null, null, null);
        WentUp = true;
        Tell<IPressHandler>(wasPressed, handler => handler.OnPointerUp(press));
        Tell<IDragHandler>(wasDragged, handler => handler.OnEndDrag(press));
        Touch(null, press);

        if (press.CanClick && wasClicked is not null && IsReleasedOn(wasClicked, press))
        {
            lastClick = wasClicked.Get<IClickHandler>() is { Interactable: true } ? (wasClicked, list, previousTime) : lastClick;
            Tell<IClickHandler>(wasClicked, handler => handler.OnClick(press));
        }
    }

    // A control that shrinks or drifts under a pointer at rest still gets its click, but not one that a popup has covered meanwhile.
    private bool IsReleasedOn(Node control, Press press) =>
        Nearest<IClickHandler>(Pointer.HitTest(Position)) == control
        || (Vector2.Distance(press.Start, Position) <= DragThreshold && Pointer.Reaches(control));

    private void Touch(Node? node, Press press)
    {
        if (node != touched)
        {
            Tell<ITouchHandler>(touched, handler => handler.OnPointerExit(press));
            touched = node;
            Tell<ITouchHandler>(touched, handler => handler.OnPointerEnter(press));
        }
    }

    private void UpdateHover()
    {
        var hit = dragged is null ? Pointer.HitTest(Position) : null;
        var node = Nearest<IHoverHandler>(hit);
        if (node != hovered)
        {
            Tell<IHoverHandler>(hovered, static handler => handler.OnHover(false));
            hovered = node;
            Tell<IHoverHandler>(hovered, static handler => handler.OnHover(true));
        }

        Cursor = hit?.FindAbove<TextField>() is { Interactable: true } ? Cursor.Text
            : Nearest<IClickHandler>(hit)?.Get<IClickHandler>() is { Interactable: true } ? Cursor.Hand
            : Cursor.Arrow;
    }
}
