using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>Offers the daily bonus to a player who stays where she is, such as over midnight, once nothing else is open.</summary>
internal sealed class DailyGreeting : Component
{
    protected override void OnFrame()
    {
        if (MultiplayerController.ServerTimeAvailable
            && SceneNames.IsInHomeScene
            && !Transition.IsBusy
            && BaseScene.Instance is { CurrentlyOpenedPopups: 0 }
            && DailyRewardSettings.GreetingIsDue)
        {
            DailyRewardSettings.UpdateDailyRewards();
        }
    }
}
