namespace Vorlique.Services.Advertising;

/// <summary>Puts the game's own advertisements on screen.</summary>
public interface IHouseAds
{
    bool HasAds { get; }

    /// <summary>Suspends the game under one advertisement and answers, once it is closed, whether it was watched to its end.</summary>
    Task<bool> PlayAsync(AdFormat format);

    /// <summary>Lays a small card over the running game, in place of any earlier one.</summary>
    void ShowPanel(bool animated, Action onClick);

    void HidePanel(bool animated);
}
