/*
 * Shows the tutorial's scene, guide and popups at chosen steps. The first three pages start from
 * OpenCustomization and tap Next as often as their step needs; the last two place the player in a
 * city instead.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Tutorial;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class TutorialGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        new("TutorialScene", OpenCustomization),
        new("TutorialScene-hairstyle", player =>
        {
            OpenCustomization(player);
            player.Tap("Next", thenWait: 1);
        }),
        new("TutorialGuide-dress-code", player =>
        {
            OpenCustomization(player);
            // The competition is set before Next is tapped, so that the guide has one to speak of
            // when the second tap brings it up.
            player.Do(() => CompetitionObject.Current = CompetitionObjectList.Initial);
            player.Tap("Next", thenWait: 1);
            player.Tap("Next", thenWait: 3);
        }),
        new("TutorialOverlayPopup", player =>
        {
            player.StandIn("Ottawa", openUpTo: "Vancouver");
            player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeginTravelToThirdCity);
            player.FlyTo("Vancouver");
        }),
        new("TutorialPopup", player =>
        {
            player.StandIn("Chicago");
            player.Do(() => BaseScene.Instance!.OpenPopup<TutorialPopup>(TutorialPopup.Path));
        }),
    ];

    /// <summary>
    /// The status is set before the scene loads, so that the scene starts in its intro. The
    /// second's wait lets it settle before a caller taps.
    /// </summary>
    private static void OpenCustomization(Player player)
    {
        player.Do(() =>
        {
            TutorialState.TutorialStatus = TutorialStatus.IntroScene;
            Scenes.Load(SceneNames.TUTORIAL_SCENE_NAME);
        });
        player.Wait(1);
    }
}
