/*
 * Builds the scene of recent winning looks and keeps its stack of cards supplied. The winners are
 * picked once, in Build, and the first frame deals one to each card. From then on, each card that
 * is dragged away comes back at the end of the stack with the next look on it. Without winners the
 * player is sent to the map.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>Deals the current competition's winning looks onto a stack of three cards, round and round.</summary>
public sealed class CompetitionRecentWinningLooksSceneManager(List<RecentWinningLooksUserData> selection) : Component
{
    private const float CardWidth = 824;
    private const float GreatestCardHeight = 1640;
    private const float HintRoom = 152;

    private SwipableLooksController swipableLooksController = null!;
    private int nextLookIndex;

    public static Node Build()
    {
        var competition = CompetitionObject.Current;
        var scene = new CompetitionRecentWinningLooksSceneManager(
            competition is null ? [] : RecentWinningLooksUtility.SelectWinners(competition));
        var room = Showcase.Room with { Bottom = Showcase.Room.Bottom + HintRoom };
        var hintHeight = BottomMenu.BottomMenuHeight + HintRoom / 2;
        // Must come before the scene is put together, because the swipe hint is given the stack.
        var stack = SwipableLooksController.Build(out scene.swipableLooksController);
        return StandardScene.BuildTitled(
                Showcase.Night(),
                Showcase.Header(competition?.Name ?? "", "Recent winning looks"),
                Showcase.Exhibit(stack, CardWidth, GreatestCardHeight, room),
                TrendsSwipeTutorialHint.Build(scene.swipableLooksController).CenteredOn(Anchor.Bottom, 260, hintHeight),
                TrendsSceneToMapTutorialHint.Build().CenteredOn(Anchor.BottomLeft, 256, hintHeight))
            .With(scene);
    }

    /// <summary>
    /// The card that left is already last when the event is raised, so GetLastLook finds that very
    /// card and gives it new content.
    /// </summary>
    protected override void OnEnable() => this.Listen(
        swipableLooksController.OnFrontSwipableLookChanged, () => ShowNextLookOn(swipableLooksController.GetLastLook()));

    protected override void OnFirstFrame()
    {
        // Looks can be loaded and still hold no winner that passes SelectWinners. Hiding the stack
        // also keeps ShowNextLookOn from running, which needs at least one look to index and to
        // divide by.
        if (selection.Count == 0)
        {
            swipableLooksController.Node.Active = false;
            Tween.Delay(Node, 1, () => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME));
            return;
        }

        SoundManager.Instance.Play(Sound.RecentLooksTransition);
        for (var position = 0; position < SwipableLooksController.CardCount; position++)
        {
            ShowNextLookOn(swipableLooksController.GetLook(position));
        }
    }

    private void ShowNextLookOn(SwipableLook card)
    {
        var look = selection[nextLookIndex];
        var competitor = look.CompetitionUserData;
        card.Model.Setup(competitor);
        card.SetName(competitor.UID == MultiplayerController.LocalUserUID ? $"{PlayerUsername.Username} (You)" : competitor.name);
        card.SetLikes(look.FakeLikes);
        // Wraps around, so few looks repeat: two winners fill the three cards as 0, 1, 0, and the
        // next card gets 1.
        nextLookIndex = (nextLookIndex + 1) % selection.Count;
    }
}
