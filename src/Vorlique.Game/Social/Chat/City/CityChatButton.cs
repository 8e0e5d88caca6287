using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>Opens the room of the city where the player is.</summary>
public sealed class CityChatButton() : CityButton("Chat", Icons.Chat)
{
    public const int CompetitionsToEnter = 10;

    public static Node BuildUnlockPopup() => new UnlockFeatureByCompetitionsEnteredPopup().Build(
        Icons.Chat,
        "City chat",
        GameHost.WayToOthers("Enter more competitions to open each city's chat, where you talk to people who play on the same server."));

    public override bool IsLocked() => Statistics.TotalEnteredCompetitionsDuringLifetime() < CompetitionsToEnter;

    public override bool CanClick() => BaseScene.Instance is not null && !MultiplayerController.LoadingContent && !Transition.InTransition;

    public override void OnButtonClick()
    {
        if (CityObject.CurrentlyAt is { } city)
        {
            CityChat.InitiateChat(city);
        }
    }

    protected override void ExplainLock() => UnlockFeatureByCompetitionsEnteredPopup.Show(PopupNames.UNLOCK_CHAT_FEATURE_POPUP_NAME, CompetitionsToEnter);
}
