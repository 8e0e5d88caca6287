/*
 * Shows the results of a competition at several moments, the success popup for several scores, and
 * a competition still in progress. Results pages replay one outcome, 10 likes against 3, and
 * differ only in Seconds. Success pages go through the same scene to the popup behind Next, and
 * may then change what it says.
 */
using Vorlique.Game.Competition;
using Vorlique.Protocol;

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
        Success("CompetitionCompletedSuccessPopup-much-advice", likes: 5, rivalLikes: 5, ShowMuchAdvice),
        GalleryPage.Of("CompetitionInProgressScene", () =>
        {
            var entry = StagedDuels.GiveEntry(0, 0, 0);
            // Cleared before CheckResults runs, so that the entry counts as one whose progress has
            // not been shown.
            entry.inProgressShown = false;
            CompetitionObjectList.Initial.CheckResults(entry, null, tryToSkipTime: false);
        }),
    ];

    private static GalleryPage Results(string name, double seconds) =>
        new(name, player => player.OpenResults(10, 3)) { Seconds = seconds };

    private static GalleryPage Success(string name, int likes, int rivalLikes, Action? change = null) => new(name, player =>
    {
        player.OpenResults(likes, rivalLikes);
        // Ten seconds is just beyond the 9.6 of the latest Results page, so Next is tapped once
        // the count is over.
        player.Wait(10);
        player.Tap("Next");
        player.Do(change ?? (() => { }));
    })
    { Seconds = 5 };

    /// <summary>About as much as the judges ever say, of a look that has won before.</summary>
    private static void ShowMuchAdvice()
    {
        Remark[] remarks =
        [
            new("Style", ["Top", "Shoes", "Glasses"], []) { Better = [28100, 10122] },
            new("Color", ["Shorts"], []) { Better = [22040] },
            new("Plain", ["Purse", "Earrings", "Necklace", "Hat"], []) { Better = [37100, 49020] },
        ];
        // Single throws unless exactly one competition has this name, so renaming it in the game
        // breaks this page.
        var (text, named) = JuryRemark.Explain(
            remarks, CompetitionObjectList.All.Single(each => each.Name == "The Tiled Steps"), [10063, 22041, 28441, 46040], prize: 1000);
        // If the popup is not on the stage, nothing happens and its own advice stays.
        Stage.Find<CompetitionCompletedSuccessPopup>()?.ShowReason($"{text}\n{CheckRequirementsPopup.RepeatText}", named);
    }
}
