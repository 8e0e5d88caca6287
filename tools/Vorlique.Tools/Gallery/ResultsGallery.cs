using Vorlique.Game.Competition;

namespace Vorlique.Tools;

internal sealed class ResultsGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        Results("CompetitionCompletedRandomsScene-film-start", 0.1),
        Results("CompetitionCompletedRandomsScene-film", 2.5),
        Results("CompetitionCompletedRandomsScene-counting", 5.2),
        Results("CompetitionCompletedRandomsScene-stars", 7.3),
        Results("CompetitionCompletedRandomsScene", 9.6),
        Success("CompetitionCompletedSuccessPopup", likes: 10, rivalLikes: 3),
        Success("CompetitionCompletedSuccessPopup-no-stars", likes: 0, rivalLikes: 5),
        GalleryPage.Of("CompetitionInProgressScene", () =>
        {
            var entry = StagedDuels.GiveEntry(0, 0, 0);
            entry.inProgressShown = false;
            CompetitionObjectList.Initial.CheckResults(entry, null, tryToSkipTime: false);
        }),
    ];

    private static GalleryPage Results(string name, double seconds) =>
        new(name, player => player.OpenResults(10, 3)) { Seconds = seconds };

    private static GalleryPage Success(string name, int likes, int rivalLikes) => new(name, player =>
    {
        player.OpenResults(likes, rivalLikes);
        player.Wait(10);
        player.Tap("Next");
    })
    { Seconds = 5 };
}
