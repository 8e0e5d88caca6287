namespace Vorlique.Engine;

/// <summary>The artwork used most recently, so that changing one garment redraws only that garment.</summary>
internal sealed class ArtworkCache(int capacity = ArtworkCache.Capacity)
{
    /// <summary>Several whole looks.</summary>
    private const int Capacity = 240;

    private readonly Lock gate = new();
    private readonly OrderedDictionary<(SkinPicture, Color?, string?), Artwork> byLastUse = [];

    /// <summary>The cache that a worker thread uses in place of the runtime's.</summary>
    [field: ThreadStatic]
    public static ArtworkCache? OfWorker { get; set; }

    public Artwork Get(Attachment attachment)
    {
        var key = (attachment.Picture, attachment.Tint, attachment.Clip);
        lock (gate)
        {
            if (!byLastUse.Remove(key, out var artwork))
            {
                artwork = new Artwork(attachment);
            }

            byLastUse.Add(key, artwork);
            if (byLastUse.Count > capacity)
            {
                byLastUse.GetAt(0).Value.Release();
                byLastUse.RemoveAt(0);
            }

            return artwork;
        }
    }

    public void Evict(SkinPicture picture)
    {
        lock (gate)
        {
            foreach (var key in byLastUse.Keys.Where(key => key.Item1 == picture).ToList())
            {
                byLastUse.Remove(key, out var artwork);
                artwork!.Release();
            }
        }
    }
}
