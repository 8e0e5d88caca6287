using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A row of two lines whose taps are also announced on the hub.</summary>
public class ActionableNotificationTracker : TwoLineNotificationTracker
{
    public override void OnButtonClick()
    {
        EventManager.ActionableNotificationClicked(Node.Name);
        base.OnButtonClick();
    }
}
