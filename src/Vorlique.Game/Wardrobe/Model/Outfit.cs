namespace Vorlique.Game.Wardrobe;

/// <summary>Which item fills which slot of the model, and the rules that complete a look.</summary>
public sealed class Outfit
{
    private readonly SortedDictionary<ClothingType, ClothingObject> slots = [];

    public ClothingObject? this[ClothingType slot] => slots.GetValueOrDefault(slot);

    /// <summary>A complete outfit made of these clothes. Underwear is not taken from them: it follows from what else is worn.</summary>
    public static Outfit Of(IEnumerable<ClothingObject> clothes)
    {
        var outfit = new Outfit();
        foreach (var item in clothes.Where(item => !item.IsEmpty && !IsLingerie(item)))
        {
            outfit.AddClothingObject(item);
        }

        outfit.Complete();
        return outfit;
    }

    public static bool IsLingerie(ClothingObject item) => item.ExternalType is ClothingType.LingerieTop or ClothingType.LingerieBottom;

    /// <summary>The worn items in slot order, each once.</summary>
    public List<ClothingObject> GetDistinctClothes() => [.. slots.Values.Distinct()];

    /// <summary>Puts an item on and returns those that had to come off for it.</summary>
    public List<ClothingObject> AddClothingObject(ClothingObject item)
    {
        List<ClothingObject> displaced =
        [
            .. item.InternalTypes.Select(slot => this[slot])
                .OfType<ClothingObject>()
                .Where(worn => worn != item && item.IsOfInternalType(worn.ExternalType))
                .Distinct(),
        ];
        displaced.ForEach(RemoveClothingObject);
        foreach (var slot in item.InternalTypes)
        {
            slots[slot] = item;
        }

        return displaced;
    }

    public void RemoveClothingObject(ClothingObject item)
    {
        foreach (var slot in item.InternalTypes.Where(slot => this[slot] == item))
        {
            slots.Remove(slot);
        }
    }

    public void ClearClothes() => slots.Clear();

    public void RemoveLingerie()
    {
        slots.Remove(ClothingType.LingerieTop);
        slots.Remove(ClothingType.LingerieBottom);
    }

    /// <summary>A mouth also counts as worn while its variant for the worn body is.</summary>
    public bool IsClothingObjectCurrentlyEquipped(ClothingObject item) =>
        slots.ContainsValue(item)
        || (item is MouthClothingObject mouth && this[ClothingType.Lipstick] is MouthClothingObject worn && worn.MouthID == mouth.MouthID);

    public bool CheckIfCurrentlyEquippedClothesAreTheSame(IReadOnlyCollection<ClothingObject> clothes) =>
        GetDistinctClothes() is var worn && worn.Count == clothes.Count && worn.All(clothes.Contains);

    /// <summary>Adds what must be worn, and what goes with the body and the clothes. Run after every change.</summary>
    public void Complete()
    {
        CheckMandatoryClothes();
        if (this[ClothingType.EthnicityBody] is EthnicityClothingObject body)
        {
            ReplaceEthnicityObjectsWithOverrides(body);
            ReplaceMouthWithOverrides(body);
        }

        CheckLingerie(ClothingType.LingerieTop, item => item.WearLingerieTop);
        CheckLingerie(ClothingType.LingerieBottom, item => item.WearLingerieBottom);
    }

    private void CheckMandatoryClothes()
    {
        foreach (var (types, defaults) in Catalogue.MandatoryTypes)
        {
            if (defaults.Count == 0 || slots.Values.Any(item => types.Contains(item.ExternalType)))
            {
                continue;
            }

            var chosen = defaults.FirstOrDefault(item => item.IsOwned(), defaults[0]);
            if (!chosen.IsOwned())
            {
                chosen.Unlock();
            }

            AddClothingObject(chosen);
        }
    }

    private void ReplaceEthnicityObjectsWithOverrides(EthnicityClothingObject body)
    {
        foreach (var slot in (ReadOnlySpan<ClothingType>)[ClothingType.EthnicityArms, ClothingType.UNUSED])
        {
            if (body.GetOverridenClothingObject(slot) is { } piece)
            {
                slots[slot] = piece;
            }
        }
    }

    private void ReplaceMouthWithOverrides(EthnicityClothingObject body)
    {
        if (this[ClothingType.Lipstick] is MouthClothingObject mouth)
        {
            slots[ClothingType.Lipstick] = mouth.VariantFor(body);
        }
    }

    /// <summary>Any item may ask for the piece, but one that asks for none has the last word, as swimwear always does.</summary>
    private void CheckLingerie(ClothingType slot, Func<ClothingObject, bool?> wishOf)
    {
        var wishes = slots.Values.Select(item => item.ExternalType == ClothingType.Swimwear ? false : wishOf(item)).ToList();
        if (wishes.Contains(false))
        {
            slots.Remove(slot);
        }
        else if (wishes.Contains(true) && Catalogue.ClothesOf(slot).FirstOrDefault() is { } lingerie)
        {
            slots[slot] = lingerie;
        }
    }
}
