using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Wardrobe;

/// <summary>One wardrobe item: a garment, accessory, haircut, tattoo, body or piece of make-up in one colourway.</summary>
public partial class ClothingObject : BuyableObject<ClothingObjectSaveData>, IRewardable
{
    /// <summary>The item the player picked last in the dress-up scene.</summary>
    public static ClothingObject? Current
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                EventManager.CurrentClothingObjectChanged(value);
            }
        }
    }

    public ClothingTypeObject Type { get; internal set; } = new(ClothingType.None, []);

    public ClothingType ExternalType => Type.ExternalType;

    /// <summary>Its name without the colour.</summary>
    public string DesignName { get; internal set; } = "";

    public IReadOnlyList<ClothingType> InternalTypes => Type.InternalTypes;

    /// <summary>Stands for nothing of its type: putting it on takes that type off.</summary>
    public bool IsEmpty { get; internal set; }

    public Taste? Taste { get; internal set; }

    /// <summary>How fine the item is, from 1 to 10; -1 when it is not graded.</summary>
    public int Level { get; internal set; } = -1;

    /// <summary>The other colours of this item. They have no tile and are owned along with it.</summary>
    public IReadOnlyList<ClothingObject> Alternatives { get; private set; } = [];

    public ClothingObject? AlternativeParent { get; private set; }

    public bool IsAlternative => AlternativeParent is not null;

    public RewardType RewardType => RewardType.ClothingItem;

    /// <summary>Whether the player has ever put the item on.</summary>
    public bool Worn
    {
        get => Record.Data.wornTimes != 0;
        set
        {
            if (value != (Record.Data.wornTimes == 1))
            {
                Record.Change(record => record.wornTimes = value ? 1 : 0);
            }
        }
    }

    public bool IsOfInternalType(ClothingType type) => InternalTypes.Contains(type);

    public bool HasAlternatives() => Alternatives.Count > 0;

    public bool IsFavorite() => Record.Data.isFavorite;

    public void SetAsFavorite(bool favorite)
    {
        if (favorite != IsFavorite())
        {
            Record.Change(record => record.isFavorite = favorite);
            ClothingObjectFilterHelper.FiltersReupdate();
        }
    }

    public override void Unlock() => SetOwned(true);

    /// <summary>Takes the item away again, unless it is free.</summary>
    public void Lock() => SetOwned(false);

    public override void Buy()
    {
        var isNew = Acquire();
        Worn = true;
        if (isNew)
        {
            EventManager.BoughtItem(this);
            AdvanceTutorial();
        }
    }

    public void Reward()
    {
        if (Acquire())
        {
            EventManager.RewardClaimed(this);
        }
    }

    /// <summary>The alternatives are the player's while this item is and the colours of its type are unlocked.</summary>
    public void DetermineAlternativesUnlockedState()
    {
        foreach (var alternative in Alternatives)
        {
            alternative.SetOwned(ClothingAlternativesController.GetUnlockedState(ExternalType) && IsOwned());
        }
    }

    public override string GetDefiningString() => $"clothing_{ExternalType.ToString().ToLowerInvariant()}";

    internal void Adopt(IReadOnlyList<ClothingObject> alternatives)
    {
        Alternatives = alternatives;
        foreach (var alternative in alternatives)
        {
            alternative.AlternativeParent = this;
        }
    }

    private static void AdvanceTutorial()
    {
        if (!TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.AfterClothingBought))
        {
            TutorialState.Reach(TutorialStatus.AfterClothingBought);
        }
        else if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.AdditionalOttawaRewardClaimed))
        {
            TutorialState.Reach(TutorialStatus.AfterSecondCityClothingBought);
        }
    }

    private void SetOwned(bool owned)
    {
        if (owned != IsOwned())
        {
            Record.Change(record => record.isBought = owned);
            ClothingObjectFilterHelper.ReupdateFilters = true;

            // Hair that she had only tried on is hers now, in every look.
            Catalogue.Looks.FirstOrDefault(look => look.Loadout.Clothes.Contains(this))?.ShareFeatures();
        }

        DetermineAlternativesUnlockedState();
    }
}
