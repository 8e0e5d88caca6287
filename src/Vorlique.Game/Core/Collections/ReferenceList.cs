using System.Collections;

namespace Vorlique.Game.Core;

/// <summary>An ordered list of designer data that announces its changes. The catalogue's lists derive from it.</summary>
public class ReferenceList<T>(IEnumerable<T> items) : IEnumerable<T>
{
    private List<T> references = [.. items];

    public ReferenceList() : this([])
    {
    }

    public event Action<List<T>>? OnListContentsChanged;

    /// <summary>Appends the item unless the list already holds it.</summary>
    public void Add(T item)
    {
        if (!Contains(item))
        {
            references.Add(item);
            OnListContentsChanged?.Invoke(references);
        }
    }

    public bool Remove(T item)
    {
        if (!references.Remove(item))
        {
            return false;
        }

        OnListContentsChanged?.Invoke(references);
        return true;
    }

    /// <summary>Removes an element without announcing it.</summary>
    public bool RemoveAt(int index)
    {
        if (index < 0 || index >= references.Count)
        {
            return false;
        }

        references.RemoveAt(index);
        return true;
    }

    /// <summary>The element at the index, or the default beyond the end.</summary>
    public T? Get(int index) => index < references.Count ? references[index] : default;

    public int IndexOf(T item) => references.IndexOf(item);

    public T? Find(Predicate<T> match) => references.Find(match);

    public bool Contains(T item) => references.Contains(item);

    public int Count() => references.Count;

    /// <summary>A copy of the elements.</summary>
    public List<T> GetList() => [.. references];

    /// <summary>Adopts the given list itself, not a copy.</summary>
    public void SetList(List<T> list)
    {
        references = list;
        OnListContentsChanged?.Invoke(references);
    }

    public void Clear()
    {
        references.Clear();
        OnListContentsChanged?.Invoke(references);
    }

    public IEnumerator<T> GetEnumerator() => references.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
