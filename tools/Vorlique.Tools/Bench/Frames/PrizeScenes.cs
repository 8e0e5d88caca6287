namespace Vorlique.Tools;

/// <summary>The screens on which most is turning, some of it over a whole other screen. Their limit is about half a 60 Hz frame.</summary>
internal sealed class PrizeScenes : IFrameScenes
{
    private const double Floors = 4;

    public IEnumerable<FrameScene> Scenes =>
    [
        Pictured("A reward before its rays", "RewardsPopup"),
        Pictured("A loot box's prize", "LootboxCardSelectionPopup-prize"),
        Pictured("The wheel of fortune", "WheelOfFortuneScene"),
    ];

    private static FrameScene Pictured(string name, string page) =>
        new(name, new EconomyGallery().Pages.Single(candidate => candidate.Name == page).Reach) { Floors = Floors };
}
