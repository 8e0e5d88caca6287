using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>A saved look. Every change is written to the save store at once.</summary>
public sealed class LoadoutObject(int id, string name, Loadout initialLoadout, IReadOnlyList<ClothingType> persistentTypes) : IIdentifiable
{
    private readonly SavedRecord<LoadoutObjectSaveData> record = new(id.ToString(CultureInfo.InvariantCulture));

    /// <summary>The look being dressed. It stays set after the scene that dressed it is gone.</summary>
    public static LoadoutObject? Current
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                value?.Announce();
            }
        }
    }

    public int Id => id;

    public Loadout Loadout
    {
        get;
        set
        {
            field = value;
            record.Change(data => data.savedIDs = value.ToIds());
        }
    } = initialLoadout.Copy();

    public void UpdateClothes(IEnumerable<ClothingObject> clothes)
    {
        Loadout = new Loadout(Loadout.Background, clothes);
        Announce();
    }

    public void UpdateBackground(BackgroundObject background)
    {
        Loadout = new Loadout(background, Loadout.Clothes);
        Announce();
    }

    public BackgroundObject GetInitialBackground() => initialLoadout.Background;

    public void ResetBackgroundToInitial() => Loadout = new Loadout(initialLoadout.Background, Loadout.Clothes);

    public void ResetClothesToInitial() => Loadout = new Loadout(Loadout.Background, initialLoadout.Clothes);

    public void ResetLoadout() => Loadout = initialLoadout.Copy();

    public bool AreClothesOwned() => Loadout.Clothes.All(item => item.IsOwned() && item.CorrectVersion());

    public bool IsBackgroundOwned() => Loadout.Background.IsOwned();

    public bool IsFullyOwned() => AreClothesOwned() && IsBackgroundOwned();

    public int GetUnownedItemCount() => Loadout.Clothes.Count(item => !item.IsOwned()) + (IsBackgroundOwned() ? 0 : 1);

    public string GetDefiningString() => name;

    /// <summary>Reads the look from the save and writes it back without whatever has left the catalogue.</summary>
    public void Reload() => Loadout = record.Data.savedIDs is { Count: > 0 } ids ? Loadout.FromIds(ids) : initialLoadout.Copy();

    /// <summary>Gives her the same skin, hair, make-up and tattoos in every look, except for what she only tries on.</summary>
    public void ShareFeatures()
    {
        foreach (var other in Catalogue.Looks.Where(look => look != this))
        {
            var triedOn = Loadout.Clothes.Concat(other.Loadout.Clothes).Where(item => !item.IsOwned()).ToLookup(item => item.ExternalType);
            var clothes = Loadout.Clothes.Where(IsFeature).Concat(other.Loadout.Clothes.Where(item => !IsFeature(item)));
            other.Loadout = new Loadout(other.Loadout.Background, clothes);
            if (other == Current)
            {
                EventManager.EquipMultipleClothingObjects(other.Loadout.Clothes);
            }

            bool IsFeature(ClothingObject item) => Catalogue.PlayerLook.IsPersistent(item) && !triedOn.Contains(item.ExternalType);
        }
    }

    /// <summary>After an entry, takes off all but the persistent types once the scene is left. In her room she keeps it on.</summary>
    public void ClearAtNextSceneChange(int competitionID)
    {
        record.Change(data => (data.looks[competitionID], data.dressedFor) = (Loadout.ToIds(), 0));
        Catalogue.RoomLook.Loadout = new Loadout(Catalogue.RoomLook.Loadout.Background, Loadout.Clothes);
        EventManager.OnLastFrameBeforeNewScene.Unsubscribe(KeepPersistentTypes);
        EventManager.OnLastFrameBeforeNewScene.Subscribe(KeepPersistentTypes);
    }

    /// <summary>As she last was for that competition, or else undressed in that place. Until a look is kept, she stays as she is.</summary>
    public void StartFor(int competitionID, BackgroundObject? fittingPlace)
    {
        var (former, looks) = (record.Data.dressedFor, record.Data.looks);
        if (former == competitionID)
        {
            return;
        }

        if (former != 0)
        {
            looks[former] = Loadout.ToIds();
        }

        record.Change(data => data.dressedFor = competitionID);
        EventManager.OnLastFrameBeforeNewScene.Unsubscribe(KeepPersistentTypes);
        if (looks.Count > 0)
        {
            var look = Loadout.FromIds([.. looks.GetValueOrDefault(competitionID, []), (fittingPlace ?? Loadout.Background).Id]);
            var clothes = look.Clothes.Where(item => !IsPersistent(item)).Concat(Loadout.Clothes.Where(IsPersistent));
            Loadout = new Loadout(look.Background, Outfit.Of(clothes).GetDistinctClothes());
        }
    }

    private void KeepPersistentTypes()
    {
        EventManager.OnLastFrameBeforeNewScene.Unsubscribe(KeepPersistentTypes);
        UpdateClothes(Loadout.Clothes.Where(IsPersistent).Reverse());
    }

    private bool IsPersistent(ClothingObject item) => persistentTypes.Contains(item.ExternalType);

    private void Announce() => EventManager.LoadoutContentsChanged(this);
}
