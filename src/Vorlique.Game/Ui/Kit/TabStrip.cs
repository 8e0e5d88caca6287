namespace Vorlique.Game.Ui;

/// <summary>A row of tabs of which one is selected, the first to begin with.</summary>
public sealed class TabStrip(Action<int> onSelected) : Component
{
    private IReadOnlyList<Chip> tabs = [];

    /// <summary>Setting it moves the highlight without telling the owner.</summary>
    public int SelectedIndex
    {
        get;
        set
        {
            field = value;
            foreach (var (index, tab) in tabs.Index())
            {
                (tab.Bare, tab.Selected) = (true, index == value);
            }
        }
    }

    public void Select(int index)
    {
        SelectedIndex = index;
        onSelected(index);
    }

    internal void Hold(IReadOnlyList<Chip> chips)
    {
        tabs = chips;
        SelectedIndex = 0;
    }
}
