namespace Vorlique.Game.Publisher;

/// <summary>The links that the game accepts on each platform. The scheme and authority here only remind whoever adds one.</summary>
public sealed record DeepLinkConfigObject(string scheme, string authority, List<PlatformDeepLinkData> platform_deep_link_data)
{
    public const string ContentPath = "publisher/deep_links.json";
}

public sealed record PlatformDeepLinkData(bool enabled, string platform, List<DeepLinkData> deep_links);

public sealed record DeepLinkData(bool enabled, string scheme, string authority, string route)
{
    public bool Equals(Uri link) => scheme == link.Scheme && authority == link.Authority && link.HasRoute(route);
}
