/*
 * Lays out a picture beside three lines of text for one competition. Build starts with an empty
 * picture and binds it to the component's field; OnEnable then shows the competition's sprite
 * there, and OnDisable replaces it with null.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Duels;

/// <summary>Heads the friends' rows with the competition that they are about: its picture, name and city.</summary>
internal sealed class CompetitionBanner(CompetitionObject competition) : Component
{
    private Image competitionImage = null!;

    public static Node Build(CompetitionObject competition, string title)
    {
        var banner = new CompetitionBanner(competition);
        // A competition that no city holds gets an empty caption here.
        var lines = Kit.Column(0,
            Kit.Text(title, Theme.Subheading, Theme.DeepRose).AlignedLeft().OneLine(),
            Kit.Caption(CityObjectList.All.FindCityFromCompetition(competition)?.Name ?? "").AlignedLeft(),
            Kit.Caption("Accepting is free. Prizes go to the winner.").AlignedLeft());
        // Bind fills competitionImage before With attaches the component, because OnEnable uses
        // the field without a null check.
        return Kit.Row(Kit.Art(null, Fit.Cover, Theme.Gap).Sized(192, 120).Bind(out banner.competitionImage), lines.Flexible())
            .Named(nameof(CompetitionBanner))
            .Padded(12)
            .Filled(Theme.Blush, Theme.CardRadius)
            .With(banner);
    }

    protected override void OnEnable() => competitionImage.ShowCounted(competition.Sprite);

    protected override void OnDisable() => competitionImage.ShowCounted(null);
}
