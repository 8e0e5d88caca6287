using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The places of the row under the current city's competitions, from left to right.</summary>
public enum CityButtonPlace
{
    Trends,
    Duel,
    Chat,
}

/// <summary>Something to do in the city where the player is. A locked button still takes taps, to say what opens it.</summary>
public abstract class CityButton(string title, Picture icon) : Component
{
    private static readonly SortedList<CityButtonPlace, Func<CityButton>> Entries = [];

    private readonly SavedRecord<BoolSaveData> visited = new($"City {title}");
    private Image picture = null!;
    private Label text = null!;
    private Node lockObject = null!;
    private Node badge = null!;

    /// <summary>Marks it until the player has been there.</summary>
    protected virtual bool HasJustOpened => false;

    /// <summary>Gives the current city's list a button.</summary>
    public static void Add(CityButtonPlace place, Func<CityButton> create) => Entries.Add(place, create);

    public abstract bool IsLocked();

    public abstract bool CanClick();

    /// <summary>Called for a press while <see cref="CanClick"/> holds and nothing is locked.</summary>
    public abstract void OnButtonClick();

    internal static Node? BuildRow() =>
        Entries.Count == 0 ? null : Kit.EvenRow(Entries.Values.Select(create => create().Build())).Spaced(12).Named("CityButtons");

    /// <summary>Called for a press on a locked button, to say what opens it.</summary>
    protected abstract void ExplainLock();

    /// <summary>Draws the lock, each time the list opens. Overrides must call the base.</summary>
    protected override void OnEnable()
    {
        var locked = IsLocked();
        lockObject.Active = locked;
        badge.Active = HasJustOpened && !visited.Data.value;
        picture.Color = text.Color = locked ? Theme.SoftInk : Theme.DeepLilac;
    }

    private Node Build() => Kit.Button(ButtonKind.Quiet, Press,
            Kit.Layers(
                    Kit.Icon(icon, 48).Bind(out picture),
                    Kit.Emblem(Icons.Lock, 36, Theme.Ink, Theme.Gold).CenteredOn(Anchor.BottomRight, -6, 4).As(out lockObject),
                    NotificationIndicator.Build().CenteredOn(Anchor.TopLeft, -8, 4).As(out badge))
                .Square(48),
            Kit.Text(title, Theme.Strong).OneLine().Bind(out text))
        .Compact()
        .Spaced(16)
        .Named($"City {title}")
        .With(this);

    private void Press()
    {
        if (CanClick() && IsLocked())
        {
            ExplainLock();
        }
        else if (CanClick())
        {
            if (badge.Active)
            {
                badge.Active = false;
                visited.Change(data => data.value = true);
            }

            OnButtonClick();
        }
    }
}
