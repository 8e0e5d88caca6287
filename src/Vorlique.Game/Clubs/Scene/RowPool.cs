using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

/// <summary>Lends rows of one kind to lists, with a line between each two, so that redrawing a list builds nothing.</summary>
public sealed class RowPool<TRow>(ObjectPool rows, ObjectPool separators)
    where TRow : Component
{
    /// <summary>Takes back the rows that a list holds, and gives it one for each item.</summary>
    public void Fill<TItem>(Node list, IEnumerable<TItem> items, Action<TRow, TItem> show)
    {
        foreach (var child in list.Children.ToList())
        {
            child.Get<PooledObject>()?.Pool.ReturnObject(child);
        }

        foreach (var (index, item) in items.Index())
        {
            var row = rows.GetObject();
            list.Holding(index > 0 ? separators.GetObject() : null, row);
            show(row.Get<TRow>()!, item);
        }
    }
}
