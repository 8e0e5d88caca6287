/*
 * Shows an introduction to clubs until a saved flag says it has been seen. TryShow reads the flag
 * and opens the popup by name, Build lays it out, and disabling the popup sets the flag.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>Says what clubs are for, on the player's first visit.</summary>
public sealed class WelcomeToClubsPopup : Popup
{
    /// <summary>
    /// Also the key of the saved flag: under another key, a flag that is already stored would not
    /// be found.
    /// </summary>
    public const string SaveID = "WelcomeToClubsPopup";

    private static readonly SavedRecord<BoolSaveData> Shown = new(SaveID);

    public static bool ShouldShow() => !Shown.Data.value;

    /// <summary>
    /// Passing false makes the popup due again at the next TryShow.
    /// </summary>
    public static void SetShownStatus(bool status) => Shown.Change(data => data.value = status);

    public static void TryShow()
    {
        if (ShouldShow())
        {
            BaseScene.OpenOnce<WelcomeToClubsPopup>(PopupNames.WELCOME_TO_CLUBS_POPUP_NAME);
        }
    }

    public static Node Build()
    {
        var popup = new WelcomeToClubsPopup();
        return Kit.Dialog(popup,
            Kit.Layers(Kit.Art(Picture.Load("art/effects/wreath")).Fill(), Kit.Emblem(Icons.Club, 208, fill: Theme.White).Shadowed())
                .Sized(480, 320),
            Kit.Heading("Welcome to Clubs!"),
            Point(Icons.Friends, "Join a club, or create your own."),
            Point(Icons.Star, "Every star you win counts toward your club's weekly challenge."),
            Point(Icons.Gift, "Open chests together, and earn the season's exclusive hat."),
            Kit.MainButton("Let's go!", popup.Close).AnsweringEscape());

        static Node Point(Picture icon, string text) =>
            Kit.Row(Kit.Emblem(icon, 104, Theme.DeepLilac, Theme.PaleLilac), Kit.Paragraph(text).AlignedLeft().Flexible());
    }

    /// <summary>
    /// Marks it as seen on disabling, not on opening, so ShouldShow stays true while the popup is
    /// still up.
    /// </summary>
    protected override void OnDisable() => SetShownStatus(true);
}
