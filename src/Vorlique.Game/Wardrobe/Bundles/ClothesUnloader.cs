namespace Vorlique.Game.Wardrobe;

/// <summary>Frees the drawn pictures of clothes soon after the last model took them off.</summary>
internal static class ClothesUnloader
{
    private const float GraceSeconds = 5;

    public static TimedUnloader<SkinPicture> Pictures { get; } = new(GraceSeconds, picture => picture.Unload());

    /// <summary>Moves a model's references from the skin she wore to the one she wears now.</summary>
    public static void Exchange(Mavette model, Skin? worn, Skin? wearing)
    {
        foreach (var entry in worn?.Entries ?? [])
        {
            Pictures.Unregister(entry.Attachment.Picture, model.GetHashCode());
        }

        foreach (var entry in wearing?.Entries ?? [])
        {
            Pictures.Register(entry.Attachment.Picture, model.GetHashCode());
        }
    }
}
