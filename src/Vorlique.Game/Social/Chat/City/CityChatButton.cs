/*
 * Leads from a city's screen to its chat room. SocialLock answers for the lock and its
 * explanation, CanClick holds taps back while there is no scene, content is loading or a
 * transition runs, and a tap hands the current city to CityChat, which makes the remaining checks.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>Opens the room of the city where the player is.</summary>
public sealed class CityChatButton() : CityButton("Chat", Icons.Chat)
{
    protected override bool HasJustOpened => SocialLock.HasJustOpened;

    public override bool IsLocked() => SocialLock.IsLocked;

    public override bool CanClick() => BaseScene.Instance is not null && !MultiplayerController.LoadingContent && !Transition.InTransition;

    public override void OnButtonClick()
    {
        // Without a current city the tap does nothing.
        if (CityObject.CurrentlyAt is { } city)
        {
            CityChat.InitiateChat(city);
        }
    }

    protected override void OnWake() => this.HideWhileAlone();

    protected override void ExplainLock() => SocialLock.Explain(PopupNames.UNLOCK_CHAT_FEATURE_POPUP_NAME);
}
