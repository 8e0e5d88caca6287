namespace Vorlique.Game.Ads;

/// <summary>Decides in which order the ready ads of a location are tried.</summary>
public static class AdSelection
{
    public const int DrawRange = 65536;

    /// <summary>
    /// By priority, with one ad drawn to the front by its fill rate. A preferred network goes before even that, and uses up its
    /// entry in <paramref name="preferredNetworks"/> by doing so.
    /// </summary>
    /// <param name="draw">A random number below <see cref="DrawRange"/>.</param>
    public static List<AdLocation> Order(IEnumerable<AdLocation> ready, int draw, IReadOnlyDictionary<string, List<int>> preferredNetworks)
    {
        var candidates = ready.OrderBy(location => location.priority).ToList();
        if (candidates.Count < 2)
        {
            return candidates;
        }

        var threshold = candidates.Sum(location => location.fill_rate) * draw / DrawRange;
        var covered = 0.0;
        SwapToFront(candidates, location => (covered += location.fill_rate) >= threshold);

        var preferred = preferredNetworks.GetValueOrDefault(candidates[0].ad.type, []);
        foreach (var network in preferred)
        {
            if (SwapToFront(candidates, location => location.ad.ad_network_id == network))
            {
                preferred.Remove(network);
                break;
            }
        }

        return candidates;
    }

    private static bool SwapToFront(List<AdLocation> candidates, Predicate<AdLocation> match)
    {
        var index = candidates.FindIndex(match);
        if (index > 0)
        {
            (candidates[0], candidates[index]) = (candidates[index], candidates[0]);
        }

        return index >= 0;
    }
}
