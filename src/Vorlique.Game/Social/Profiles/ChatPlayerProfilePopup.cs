namespace Vorlique.Game.Social;

/// <summary>The profile of a player whose message was tapped in a city's chat.</summary>
public sealed class ChatPlayerProfilePopup : PlayerRelationPopup
{
    public static Node Build() => new ChatPlayerProfilePopup().BuildDialog();
}
