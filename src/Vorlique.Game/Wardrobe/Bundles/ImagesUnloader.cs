namespace Vorlique.Game.Wardrobe;

/// <summary>Frees the pictures of tiles and popups once nothing has shown them for a while. A user goes by its hash code.</summary>
public static class ImagesUnloader
{
    private const float GraceSeconds = 15;

    internal static TimedUnloader<Picture> Pictures { get; } = new(GraceSeconds, picture => picture.Unload());

    public static Picture? RegisterSpriteReference(Picture? sprite, int referenceHashCode)
    {
        if (sprite is not null)
        {
            Pictures.Register(sprite, referenceHashCode);
        }

        return sprite;
    }

    public static void UnregisterSpriteReference(Picture? sprite, int referenceHashCode)
    {
        if (sprite is not null)
        {
            Pictures.Unregister(sprite, referenceHashCode);
        }
    }

    /// <summary>Shows a picture in an image, which holds on to it until it shows another or is destroyed.</summary>
    public static void ShowCounted(this Image image, Picture? sprite)
    {
        var user = image.GetHashCode();
        if (image.Picture is null)
        {
            image.WhenDestroyed(() => UnregisterSpriteReference(image.Picture, user));
        }

        UnregisterSpriteReference(image.Picture, user);
        image.Picture = RegisterSpriteReference(sprite, user);
    }
}
