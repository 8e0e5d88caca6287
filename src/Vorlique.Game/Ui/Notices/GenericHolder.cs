namespace Vorlique.Game.Ui;

/// <summary>
/// A stack of rows, newest on top, that slides in from a side of the screen. Only one is open at a time.
/// However many rows come and go in a frame, they are laid out once, at its end.
/// </summary>
public class GenericHolder(Side sideOfScreen) : Component
{
    /// <summary>Between the rows, and above and below them.</summary>
    public const float Spacing = 12;

    /// <summary>Between the rows and their side of the list, where a scroll bar has room.</summary>
    public const float SideMargin = 24;

    private const float MoveTime = 0.5f;
    private const float DelayBetweenChildren = 0.1f;

    /// <summary>In real seconds. Time to reach for a row that has just come.</summary>
    private const double TimeToTap = 2;

    private readonly OrderedDictionary<string, Tracker> trackers = [];
    private bool changesMade;
    private bool hasNewRow;
    private double heldUntil;

    public static GenericHolder? CurrentlyActive { get => field.OrNull(); private set; }

    public bool Active { get; private set; }

    /// <summary>The area that takes the pointer, only while the list is open. It is the list's own node unless set.</summary>
    public Node RaycastBlocker { get => field ?? Node; set; }

    /// <summary>
    /// The player may be about to tap a row, so all stay where they are: the pointer is over the open list, or a row has just come.
    /// </summary>
    public bool IsHeld => Active
        && trackers.Values.Any(row => row.IsInPlace)
        && (Clock.RealTime < heldUntil || Pointer.HitTest(Pointer.Position)?.IsWithin(RaycastBlocker) == true);

    private IEnumerable<Tracker> NewestFirst => trackers.Values.Reverse();

    private float Outward => sideOfScreen == Side.Left ? -1 : 1;

    public int GetActiveChildrenCount() => trackers.Count;

    /// <summary>The height of the newest rows that fit whole into a limit, or else of the first.</summary>
    public float HeightWithin(float limit) => NewestFirst
        .Select(row => row.HeightInPlace + Spacing - row.AppearedPosition.Y)
        .Order()
        .TakeWhile((depth, place) => place == 0 || depth <= limit)
        .LastOrDefault();

    public Tracker? Find(string id) => trackers.GetValueOrDefault(id);

    /// <summary>Opens the list, row after row.</summary>
    public void Enable() => Slide(open: true);

    public void Disable() => Slide(open: false);

    /// <summary>Opens the list at once.</summary>
    public void SetEnabled() => Jump(open: true);

    public void SetDisabled() => Jump(open: false);

    /// <summary>Slides a row out and destroys it. An unknown id changes nothing.</summary>
    public void RemoveChild(string id)
    {
        if (trackers.Remove(id, out var row))
        {
            changesMade = true;
            row.Disable();
            Move(row, row.DisappearedPosition).Then(row.Node.Destroy);
        }
    }

    /// <summary>Removes all other rows.</summary>
    public void Keep(IEnumerable<string> ids) => trackers.Keys.Except(ids).ToList().ForEach(RemoveChild);

    /// <summary>Puts rows above all others, the last one highest.</summary>
    public void Raise(IEnumerable<string> ids)
    {
        var former = trackers.Keys.ToList();
        foreach (var id in ids)
        {
            trackers.Remove(id, out var row);
            trackers.Add(id, row!);
        }

        changesMade |= !trackers.Keys.SequenceEqual(former);
    }

    protected void AddChild(string id, Tracker row)
    {
        trackers.Add(id, row);
        Node.AddChild(row.Node.At(sideOfScreen == Side.Left ? Anchor.TopLeft : Anchor.TopRight)).SendToBack();
        row.Node.Position = row.DisappearedPosition = HiddenPosition(row, Spacing);
        changesMade = hasNewRow = true;
    }

    protected override void OnWake() => RaycastBlocker.IgnoresPointer = true;

    protected override void OnLateFrame()
    {
        // A row whose text takes another line would lie over the next one, so that cannot wait.
        var hasGrown = trackers.Values.Any(row => row.IsInPlace && row.HeightInPlace != row.Node.Height);
        if (!hasGrown && (!changesMade || IsHeld))
        {
            return;
        }

        MeasureSlots();
        foreach (var row in NewestFirst)
        {
            // They set off slowly, so that a tap already on its way still meets the row that it was aimed at.
            Move(row, Active ? row.AppearedPosition : row.DisappearedPosition).Eased(Ease.InOutCubic);
        }

        if (trackers.Count == 0)
        {
            SetOpen(false);
        }
    }

    private static Tween Move(Tracker row, Vector2 position)
    {
        Tween.CancelAll(row.Node);
        return row.Node.MoveTo(position, MoveTime).Eased(Ease.OutQuart);
    }

    private Vector2 HiddenPosition(Tracker row, float depth) => new(Outward * (row.Node.Width + 2 * SideMargin), -depth);

    private void MeasureSlots()
    {
        var depth = Spacing;
        foreach (var row in NewestFirst)
        {
            row.Node.LayoutNow();
            row.AppearedPosition = new Vector2(-Outward * SideMargin, -depth);
            row.DisappearedPosition = HiddenPosition(row, depth);
            row.HeightInPlace = row.Node.Height;
            depth += row.HeightInPlace + Spacing;
        }

        Node.Height = depth;
        heldUntil = hasNewRow ? Clock.RealTime + TimeToTap : heldUntil;
        changesMade = hasNewRow = false;
    }

    private void SetOpen(bool open)
    {
        if (open && CurrentlyActive != this)
        {
            CurrentlyActive?.Disable();
            CurrentlyActive = this;
        }
        else if (!open && CurrentlyActive == this)
        {
            CurrentlyActive = null;
        }

        Active = open;
        RaycastBlocker.IgnoresPointer = !open;
        MeasureSlots();
    }

    private void Slide(bool open)
    {
        SetOpen(open);
        foreach (var (slot, row) in NewestFirst.Index())
        {
            row.Node.Active |= open;
            Move(row, open ? row.AppearedPosition : row.DisappearedPosition)
                .After(slot * DelayBetweenChildren)
                .Then(() => row.Node.Active = open);
        }
    }

    private void Jump(bool open)
    {
        SetOpen(open);
        foreach (var row in NewestFirst)
        {
            Tween.CancelAll(row.Node);
            row.Node.Position = open ? row.AppearedPosition : row.DisappearedPosition;
            row.Node.Active = open;
        }
    }
}
