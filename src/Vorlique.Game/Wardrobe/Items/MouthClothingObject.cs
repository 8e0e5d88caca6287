namespace Vorlique.Game.Wardrobe;

/// <summary>A whole mouth. Its alternatives are the same mouth as it is drawn on other bodies.</summary>
public sealed class MouthClothingObject : ClothingObject
{
    /// <summary>The kind of mouth, shared by its variants on all bodies.</summary>
    public int MouthID => AlternativeParent?.Id ?? Id;

    /// <summary>The body that this variant is drawn for; none for the main item, which serves all others.</summary>
    public ClothingObject? Body { get; internal set; }

    public ClothingObject VariantFor(ClothingObject body)
    {
        var main = AlternativeParent ?? this;
        return main.Alternatives.OfType<MouthClothingObject>().FirstOrDefault(variant => variant.Body == body) ?? main;
    }

    public override void Buy()
    {
        if (AlternativeParent is { } main)
        {
            main.Buy();
        }
        else
        {
            base.Buy();
        }
    }
}
