using System.Globalization;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Map;

/// <summary>A city of the map and the competitions held there. Winning it as a reward unlocks it.</summary>
public sealed class CityObject : IIdentifiable, IServerIdentifiable, IRewardable
{
    /// <summary>Raised with the city that the player has arrived in, or with null as she takes off.</summary>
    public static readonly GameEvent<CityObject?> OnCurrentCityObjectChanged = new();

    /// <summary>Raised by every selection, also of the city that was selected already.</summary>
    public static readonly GameEvent<CityObject?> OnCurrentlySelectedCityObjectChanged = new();

    private static CityObject? currentlyAt;

    /// <summary>Where the player is; null during a flight, and until the save has loaded.</summary>
    public static CityObject? CurrentlyAt
    {
        get
        {
            if (currentlyAt is null && FileDatabase.Loaded)
            {
                TravelController.LoadCityAtState();
            }

            return currentlyAt;
        }
        set
        {
            if (value != currentlyAt)
            {
                currentlyAt = value;
                OnCurrentCityObjectChanged.Raise(value);
            }
        }
    }

    /// <summary>
    /// The city that the player has chosen to look at. Selecting one opens its competitions, and leaves them open if they are;
    /// <see cref="MapCityMainButton.Activate"/> opens them for a city that she has not chosen.
    /// </summary>
    public static CityObject? CurrentlySelected
    {
        get;
        set
        {
            field = value;
            OnCurrentlySelectedCityObjectChanged.Raise(value);
        }
    }

    public GameEvent OnLockedStatusChanged { get; } = new(survivesReset: true);

    public required int Id { get; init; }
    public required int ServerID { get; init; }
    public required string Name { get; init; }

    /// <summary>The city's place in the order of unlocking, from 0.</summary>
    public required int Index { get; init; }

    /// <summary>The city's true place, in map units.</summary>
    public required Vector2 Position { get; init; }

    /// <summary>From that place to the foot of the marker, in interface units.</summary>
    public required Vector2 Pin { get; init; }

    public MapCityLootboxObject? Gift { get; internal set; }

    /// <summary>The city's marker, while the map is open.</summary>
    public MapCityMainButton? MapButton { get; internal set; }

    public bool StartingCity => Index == 0;
    public bool InitiallyLocked => !StartingCity;
    public Picture Icon => AssetBundleWrapper.LoadPicture(IconPath);
    public Picture? Visual => Icon;
    public RewardType RewardType => RewardType.City;

    public List<CompetitionObject> Competitions => [.. AllCityCompetitions];

    public bool Locked
    {
        get => Record.Data.locked;
        set
        {
            if (value != Locked)
            {
                Record.Change(data => data.locked = value);
                OnLockedStatusChanged.Raise();
            }
        }
    }

    /// <summary>The map has played the unlock. Only this, and not the unlock itself, announces the new city.</summary>
    public bool UnlockAnimationShown
    {
        get => Record.Data.unlockAnimationShown;
        set
        {
            if (value != UnlockAnimationShown)
            {
                Record.Change(data => data.unlockAnimationShown = value);
                OnLockedStatusChanged.Raise();
                EventManager.NewCityUnlocked(this);
            }
        }
    }

    /// <summary>The map has still to tell the player of the new city, once she has a moment.</summary>
    public bool IsNews
    {
        get => Record.Data.isNews;
        set
        {
            if (value != IsNews)
            {
                Record.Change(data => data.isNews = value);
            }
        }
    }

    /// <summary>All cities before it are open. One that a duel with a friend wins ahead of its turn waits for that.</summary>
    public bool IsInTurn => CityObjectList.All.TakeWhile(city => city != this).All(city => !city.Locked);

    internal string IconPath { get; init; } = "";
    internal List<CompetitionObject> AllCityCompetitions { get; } = [];

    private SavedRecord<CityObjectSaveData> Record =>
        field ??= new(Id.ToString(CultureInfo.InvariantCulture), () => new CityObjectSaveData { locked = InitiallyLocked });

    public void Reward() => Locked = false;

    public bool IsOwned() => !Locked;

    public string GetDefiningString() => Name;

    public float DistanceTo(CityObject other) => Vector2.Distance(Position, other.Position);

    public void AddCompetitionToList(CompetitionObject competition)
    {
        if (!AllCityCompetitions.Exists(listed => listed.Id == competition.Id))
        {
            AllCityCompetitions.Add(competition);
            EventManager.CityCompetitionsListChanged(Competitions, this);
        }
    }

    public void RemoveCompetitionFromList(CompetitionObject competition)
    {
        if (AllCityCompetitions.RemoveAll(listed => listed.Id == competition.Id) > 0)
        {
            EventManager.CityCompetitionsListChanged(Competitions, this);
        }
    }

    /// <summary>Gives a save that does not know the city yet its lock record.</summary>
    internal void LoadData() => Record.Create();

    /// <summary>For a relaunch, whose save may stand in another city.</summary>
    internal static void ForgetWhereabouts()
    {
        currentlyAt = null;
        CurrentlySelected = null;
    }
}
