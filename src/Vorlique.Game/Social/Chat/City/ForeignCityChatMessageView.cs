using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>Another player's message in a city's room, where it can be picked for a report.</summary>
public sealed class ForeignCityChatMessageView() : ForeignChatMessageView(PopupNames.CITY_CHAT_PLAYER_OPTIONS_POPUP_NAME)
{
    /// <summary>Lights the bubble up and lets it be tapped, in place of the face; null makes it an ordinary message again.</summary>
    public void MakeChatMessageClickable(Action<ChatMessage>? onClick)
    {
        MakeOptionsButtonClickable(onClick is null);
        Bubble.MakeChatBubbleClickable(onClick is not null, () => onClick?.Invoke(ChatMessage));
        if (onClick is null)
        {
            Bubble.RestoreBubbleColor();
        }
        else
        {
            Bubble.SetBubbleColor(Theme.Gold.Lighter(0.5f));
        }
    }
}
