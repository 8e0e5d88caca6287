namespace Vorlique.Game.Wardrobe;

/// <summary>A look: one background and a list of clothes. Saves and the database hold it as ids, the background's first.</summary>
public sealed class Loadout(BackgroundObject background, IEnumerable<ClothingObject> clothes)
{
    public BackgroundObject Background { get; set; } = background;

    public List<ClothingObject> Clothes { get; set; } = [.. clothes];

    /// <summary>Reads a look id list. Unknown ids are dropped, and without a known background it gets the initial one.</summary>
    public static Loadout FromIds(IReadOnlyList<int>? ids)
    {
        ids ??= [];
        var background = ids.Select(Catalogue.FindBackground).OfType<BackgroundObject>().FirstOrDefault(Catalogue.InitialBackground);
        return new Loadout(background, ids.Select(Catalogue.FindClothing).OfType<ClothingObject>());
    }

    public List<int> ToIds() => [Background.Id, .. Clothes.Select(item => item.Id)];

    public Loadout Copy() => new(Background, Clothes);
}
