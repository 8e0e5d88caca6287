namespace Vorlique.Engine;

/// <summary>The artwork used most recently, so that changing one garment redraws only that garment.</summary>
internal sealed class ArtworkCache
{
    /// <summary>Enough for several whole looks; one look must always fit, as it is fetched before it is drawn.</summary>
    private const int Capacity = 240;

    private readonly OrderedDictionary<(SkinPicture, Color?, string?), Artwork> byLastUse = [];

    public Artwork Get(Attachment attachment)
    {
        var key = (attachment.Picture, attachment.Tint, attachment.Clip);
        if (!byLastUse.Remove(key, out var artwork))
        {
            artwork = new Artwork(attachment.Picture, attachment.Tint, attachment.Clip);
        }

        byLastUse.Add(key, artwork);
        if (byLastUse.Count > Capacity)
        {
            byLastUse.GetAt(0).Value.Dispose();
            byLastUse.RemoveAt(0);
        }

        return artwork;
    }
}
