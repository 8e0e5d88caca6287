namespace Vorlique.Backend;

/// <summary>A query with a limit. It knows the places of the children that it shows, so a change costs a look at its edge.</summary>
internal sealed class WindowWatch : Watch
{
    private readonly Dictionary<string, Place> places = [];
    private readonly IStorage storage;
    private readonly Selection selection;
    private readonly int limit;

    /// <summary>From the end of the list at which the window is fixed to the edge at which children slide in and out.</summary>
    private readonly SortedSet<Place> shown;

    public WindowWatch(IStorage storage, NodePath path, Selection selection, DataValue view)
        : base(path, selection)
    {
        this.storage = storage;
        this.selection = selection;
        limit = selection.Limit!.Value;
        shown = new(Comparer<Place>.Create((left, right) => selection.FromEnd ? Place.Compare(right, left) : Place.Compare(left, right)));
        Reset(view);
    }

    public override Update? Advance(IReadOnlyList<Touch> touches, bool isGone)
    {
        if (IsReplaced(touches))
        {
            var view = isGone ? DataValue.Missing : storage.Read(Path, selection, Limits.LeavesPerRead);
            Reset(view);
            return new View(0, Json(view), SlidOut: view.Exists || IsPruned(touches));
        }

        var edge = shown.Count == limit ? shown.Max : null;
        var touched = touches.GroupBy(touch => touch.Path.Keys[Path.Depth]).Where(child => selection.Admits(child.Key)).ToList();
        Dictionary<string, bool> left = [];
        HashSet<string> fresh = [];
        foreach (var child in touched)
        {
            var place = storage.Exists(Path.Child(child.Key)) ? PlaceOf(child.Key) : null;
            if (Hide(child.Key))
            {
                left[child.Key] = place is not null || child.Last().IsPruning;
            }

            if (place is not null && (edge is null || shown.Comparer.Compare(place, edge) <= 0))
            {
                fresh.Add(Show(place));
            }
        }

        while (shown.Count > limit && shown.Max is { Key: var pushedOut })
        {
            Hide(pushedOut);
            if (!fresh.Remove(pushedOut))
            {
                left[pushedOut] = true;
            }
        }

        // A child that is found beyond the edge may be one that is shown already, if another server has just moved it.
        for (var wanted = edge is null ? 0 : limit - shown.Count; wanted > 0; edge = shown.Max)
        {
            var next = storage.Read(Path, selection with { Limit = wanted }, Limits.LeavesPerRead, edge).Children;
            fresh.UnionWith(next.Select(child => Show(selection.PlaceOf(child.Key, child.Value))));
            wanted = next.Count < wanted ? 0 : limit - shown.Count;
        }

        Edit[] edits =
        [
            .. left.Where(child => !fresh.Contains(child.Key)).Select(child => new Edit(child.Key, Json(DataValue.Missing), child.Value)),
            .. fresh.Select(key => new Edit(key, Json(storage.Read(Path.Child(key), Selection.Whole, Limits.LeavesPerRead)))),
        ];
        return edits is [] ? null : new Patch(0, edits);
    }

    /// <summary>Takes over a view that has other children than the window, and tells whether it did.</summary>
    public bool CatchUpWith(DataValue view)
    {
        var isBehind = view.Children.Count != places.Count || !view.Children.Keys.All(places.ContainsKey);
        if (isBehind)
        {
            Reset(view);
        }

        return isBehind;
    }

    private Place PlaceOf(string key) => new(
        selection.OrderBy is { } field ? storage.Read(Path.Child(key).Child(field), Selection.Whole) : DataValue.Missing, key);

    private void Reset(DataValue view)
    {
        places.Clear();
        shown.Clear();
        foreach (var (key, child) in view.Children)
        {
            Show(selection.PlaceOf(key, child));
        }
    }

    private string Show(Place place)
    {
        Hide(place.Key);
        shown.Add(places[place.Key] = place);
        return place.Key;
    }

    private bool Hide(string key) => places.Remove(key, out var place) && shown.Remove(place);
}
