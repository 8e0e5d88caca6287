using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

/// <summary>A competition as its designer wrote it, together with the player's entries in it. Times are in milliseconds.</summary>
public sealed partial class CompetitionObject : IIdentifiable, IServerIdentifiable, IBuyable
{
    /// <summary>Raised whenever <see cref="Current"/> is set, also to the same competition.</summary>
    public static readonly GameEvent<CompetitionObject?> OnCurrentChanged = new();

    /// <summary>The competition that the player is dressing for, entering or seeing the results of.</summary>
    public static CompetitionObject? Current
    {
        get;
        set
        {
            field = value;
            OnCurrentChanged.Raise(value);
        }
    }

    /// <summary>The result taken last, until the map has shown its stars.</summary>
    public static CompetitionCompletedEventArgs? LastCompetitionCompletedArgs { get; set; }

    public required int Id { get; init; }
    public required int ServerID { get; init; }
    public required string Name { get; init; }
    public string Description { get; init; } = "";

    /// <summary>From 1; it picks the total of likes that a result is scaled to.</summary>
    public int Level { get; init; } = 1;

    public long RawDuration { get; init; }
    public Price EntryPrice { get; init; } = Price.Free;
    public string? SpritePath { get; init; }
    public IReadOnlyList<RequirementsHolder> RequirementsHardHolders { get; init; } = [];

    /// <summary>What suits the theme. Nothing enforces it.</summary>
    public IReadOnlyList<RequirementsHolder> RequirementsSoftHolders { get; init; } = [];

    public Taste? Taste { get; init; }

    /// <summary>The templates of the designs that are the very thing for it, as a raincoat is for rain.</summary>
    public IReadOnlyList<string> Favourites { get; init; } = [];

    public IReadOnlyList<BackgroundObject> Backgrounds { get; init; } = [];

    /// <summary>The occasion, season, styles and colors that the jury looks for first.</summary>
    public IReadOnlyList<Filter> JuryLikes { get; init; } = [];

    public string JuryTaste => ClothingObjectFilterHelper.Describe(JuryLikes);

    public IReadOnlyList<CompetitionObject> CanEnterIfWon { get; init; } = [];
    public IReadOnlyList<CompetitionObject> CanEnterIfEntered { get; init; } = [];

    /// <summary>For how many results the tutorial's scripted values stand in for the real ones. Those with friends do not count.</summary>
    public int FakedTimes { get; init; }

    public IReadOnlyList<FakedCompetitionResults> AllFakedResults { get; init; } = [];

    /// <summary>Other players' duels, from their download until the voting session ends.</summary>
    public List<CompetitionEntry> LoadedVotingEntries { get; set; } = [];

    /// <summary>The competition's own picture or, for one without, the boutique.</summary>
    public Picture Sprite => field ??= AssetBundleWrapper.LoadPicture(SpritePath ?? Catalogue.InitialBackground.SpritePath);

    public bool IsFaked => TimesCompletedAlone < FakedTimes && TutorialState.IsTutorialActive();

    /// <summary>The scripted values of the next result; the last ones serve for any further.</summary>
    public FakedCompetitionResults? FakedCompetitionResults =>
        AllFakedResults.ElementAtOrDefault(Math.Min(TimesCompletedAlone, AllFakedResults.Count - 1));

    public Price Price => PriceOf(withFriend: false);

    public int TimesWon => Figures?.totalTimesWon ?? 0;
    public int TimesEntered => Figures?.totalTimesEntered ?? 0;
    public int TimesCompleted => Figures?.totalTimesCompleted ?? 0;
    public int LikesGathered => Figures?.totalLikesGathered ?? 0;
    public float StarsHighScore => Figures?.starsHighScore ?? 0;

    /// <summary>The opponents drawn for the next entry. They stay the same until a result is taken or entering fails.</summary>
    public List<CompetitionUserData> LoadedUsers
    {
        get => Record.Data.loadedUsers ?? [];
        set => Record.Change(data => data.loadedUsers = value);
    }

    private string SaveId => field ??= Id.ToString(CultureInfo.InvariantCulture);
    private SavedRecord<CompetitionObjectSaveData> Record => field ??= new(SaveId);
    private int TimesCompletedAlone => TimesCompleted - (Figures?.totalFriendDuelsCompleted ?? 0);
    private CompetitionStatisticsObject? Figures => Statistics.GetCompetitionStatisticsObject(SaveId);

    public Price PriceOf(bool withFriend) => ScriptOf(withFriend)?.FakedPrice ?? EntryPrice;

    /// <summary>What the screens show as the fee: one that is paid, or in anything but cherries, reads as 0.</summary>
    public int CherryFeeOf(IFriendEntry? friendDuel) =>
        friendDuel is not { IsFree: true } && !IsOwned()
        && PriceOf(withFriend: friendDuel is not null) is { ContentLock: ContentLockType.Cherries, Amount: var amount }
            ? amount
            : 0;

    public bool CanEnter() => CanEnterIfWon.All(other => other.TimesWon > 0) && CanEnterIfEntered.All(other => other.TimesEntered > 0);

    public bool CanShow() => CanEnter();

    /// <summary>Whether the price is paid and waits for an entry to use it.</summary>
    public bool IsOwned() => Record.Data.isBought;

    public void Buy() => Record.Change(data => data.isBought = true);

    /// <summary>Uses up the paid price, and gives what it was.</summary>
    public EntryFee? Sell()
    {
        var fee = Record.Data.fee;
        Record.Change(data => (data.isBought, data.fee) = (false, null));
        return fee;
    }

    public void SaveData() => Record.Save();

    public string GetDefiningString() => Name;

    public override string ToString() => Name;

    private FakedCompetitionResults? ScriptOf(bool withFriend) => IsFaked && !withFriend ? FakedCompetitionResults : null;
}
