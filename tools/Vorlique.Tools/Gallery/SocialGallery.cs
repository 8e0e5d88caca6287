/*
 * Shows the popups where a player picks a name or an icon, including a refused name and two icon
 * tabs.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;

namespace Vorlique.Tools;

internal sealed class SocialGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("PickNamePopup", AskForName),
        new("PickNamePopup-refused", player =>
        {
            player.Do(AskForName);
            player.Tap("#Your name");
            player.Type(" 2000!");
        }),
        GalleryPage.Of("PickPlayerIconPopup", PickPlayerIconPopup.Open),
        GalleryPage.Of("PickPlayerIconPopup-first", () => PlayerIcon.EvaluateAndOpenPopup(null)),
        IconTab("Symbols"),
        IconTab("Photos"),
    ];

    /// <summary>
    /// Does nothing when there is no scene, and ignores the name that is picked.
    /// </summary>
    private static void AskForName() =>
        BaseScene.Instance?.OpenPopup<PickNamePopup>(PopupNames.PICK_NAME_POPUP_NAME, _ => { });

    /// <summary>
    /// The tab is tapped by its exact label, while the page's name takes it in lower case: Symbols
    /// gives PickPlayerIconPopup-symbols.
    /// </summary>
    private static GalleryPage IconTab(string tab) => new($"PickPlayerIconPopup-{tab.ToLowerInvariant()}", player =>
    {
        player.Do(PickPlayerIconPopup.Open);
        player.Tap(tab);
    });
}
