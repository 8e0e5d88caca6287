using static Vorlique.Services.Native.KorvAdHappening;

namespace Vorlique.Services.Native;

public enum KorvAdHappening
{
    Loaded,
    Opened,
    Clicked,
    Closed,
    Completed,
    NoFill,
    Error,

    // A panel's own words for opened and clicked.
    Show,
    Click,
}

/// <summary>A kind of advertisement, as the game and the publisher's ad library name it to each other.</summary>
/// <param name="Name">Follows "load" and "show" in the library's methods.</param>
/// <param name="Registration">The library's method that takes a receiver and one method name for each happening, in order.</param>
public sealed record KorvAdKind(string Name, string Registration, KorvAdHappening[] Happenings)
{
    private static readonly KorvAdHappening[] OfStills = [Loaded, Opened, Clicked, Closed, NoFill, Error];
    private static readonly KorvAdHappening[] OfVideos = [Loaded, Opened, Closed, Completed, Clicked, NoFill, Error];

    public static readonly KorvAdKind Interstitial = new("Interstitial", "setStaticEvents", OfStills);
    public static readonly KorvAdKind InterstitialVideo = new("InterstitialVideo", "setVideoInterstitialEvents", OfVideos);
    public static readonly KorvAdKind RewardedVideo = new("RewardedVideo", "setVideoEvents", OfVideos);
    public static readonly KorvAdKind Playable = new("Playable", "setPlayableEvents", OfVideos);
    public static readonly KorvAdKind Panel = new("Panel", "setPanelEvents", [Loaded, Show, Click, NoFill, Error]);

    public static readonly KorvAdKind[] All = [Interstitial, InterstitialVideo, RewardedVideo, Playable, Panel];
}
