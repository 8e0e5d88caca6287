namespace Vorlique.Engine;

/// <summary>The artwork used most recently, so that changing one garment redraws only that garment.</summary>
internal sealed class ArtworkCache
{
    /// <summary>Several whole looks. One must always fit, since all of it is fetched before any is drawn.</summary>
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

    public void Evict(SkinPicture picture)
    {
        foreach (var key in byLastUse.Keys.Where(key => key.Item1 == picture).ToList())
        {
            byLastUse.Remove(key, out var artwork);
            artwork!.Dispose();
        }
    }
}
