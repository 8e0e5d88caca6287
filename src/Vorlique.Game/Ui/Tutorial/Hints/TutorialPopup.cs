using Vorlique.Game.Core;
using Vorlique.Game.Map;

namespace Vorlique.Game.Ui;

/// <summary>A popup behind which the map turns to the player's city.</summary>
public class TutorialPopup : Popup
{
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (CityObject.CurrentlyAt?.MapButton is { } marker)
        {
            EventManager.RequestCameraFollowTransform(marker.Node, MapCameraMovementSettings.OffsetWhenFocusingCity);
        }
    }
}
