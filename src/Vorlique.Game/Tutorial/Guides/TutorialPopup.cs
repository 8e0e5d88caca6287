/*
 * Builds the tutorial's closing dialog and looks after what surrounds it. Build lays out the
 * content and hooks two steps to onClose: the farewell flag is cleared, then the current city's
 * map button is restarted. While the dialog opens, OnFirstFrame asks the camera to follow that
 * same button.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tutorial;

/// <summary>The tutorial's farewell, which tells what has opened. Behind it the map turns to the player's city.</summary>
public sealed class TutorialPopup : Popup
{
    public const string Path = "Popups/TutorialPopup";

    public static Node Build()
    {
        var popup = new TutorialPopup();
        popup.onClose += () => TutorialState.FarewellDue = false;
        popup.onClose += ShowCompetitions;
        // The picture is that of the city the player is at or, if there is none, of the travel
        // destination. With neither, the icon passed on is null.
        var landmark = Kit.Layers(Kit.Rays(400), Kit.Icon((CityObject.CurrentlyAt ?? TravelController.Destination)?.Icon, 240), Kit.Twinkles().Fill()).Sized(height: 280);
        return Kit.Dialog(popup,
            landmark,
            Kit.Heading($"Welcome to {TutorialState.FourthCityName}!"),
            Kit.Paragraph("A jury judges your looks. It loves a whole outfit that suits the occasion and the weather."),
            Kit.Column(16,
                Tip(Icons.Star, "Style", "Match your colors and accessories"),
                Tip(Icons.Trophy, "Compete", "Win stars to open the next city"),
                Tip(Icons.Heart, "Vote", "Earn cherries to pay for your entries"),
                Tip(Icons.Hanger, "My Room", "Dress up just for fun, from the menu")),
            Kit.MainButton("Let's play!", popup.Close).AnsweringEscape());

        static Node Tip(Picture icon, string title, string detail) =>
            Kit.ListRow(Kit.Emblem(icon, Theme.TapSize), Kit.Text(title, Theme.Strong), Kit.Caption(detail));
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        // With no current city, or a city without a map button, no camera request is made.
        if (CityObject.CurrentlyAt?.MapButton is { } marker)
        {
            EventManager.RequestCameraFollowTransform(marker.Node, MapCameraMovementSettings.OffsetWhenFocusingCity);
        }
    }

    private static void ShowCompetitions()
    {
        // Switching the button off and on again runs its activation anew, now that FarewellDue is
        // false. Without a button both calls are skipped.
        var marker = CityObject.CurrentlyAt?.MapButton;
        marker?.Deactivate();
        marker?.Activate();
    }
}
