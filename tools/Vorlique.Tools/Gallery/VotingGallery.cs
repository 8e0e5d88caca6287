/*
 * Shows the voting scene and its popups after a chosen number of votes. After seeds a full batch
 * of duels, starts voting, casts the votes and only then runs the page's own step.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;

namespace Vorlique.Tools;

internal sealed class VotingGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("BeforeVotingPopup", () => BaseScene.Instance!.OpenPopup<Popup>(PopupNames.BEFORE_VOTING_POPUP_NAME)),
        After("VoteScene-banner", votes: 0),
        After("VoteScene", votes: 0, player => player.Tap("Let's vote")),
        After("VoteScene-voted", votes: 5, player => player.Vote("#RightLook", thenWait: 0)) with { Seconds = 0.6 },
        After("QuitVotingPopup", votes: 1, player => player.Tap("#Back")),
        After("AfterVotingPopup", VotingBatch.MaxDuels),
    ];

    private static GalleryPage After(string name, int votes, Action<Player>? then = null) => new(name, player =>
    {
        player.SeedDuels(VotingBatch.MaxDuels);
        player.StartVoting();
        player.Wait(1);
        // VoteScene-voted casts five votes here and a sixth in its own step, while
        // AfterVotingPopup votes on all the seeded duels.
        for (var i = 0; i < votes; i++)
        {
            player.Vote();
        }

        then?.Invoke(player);
    });
}
