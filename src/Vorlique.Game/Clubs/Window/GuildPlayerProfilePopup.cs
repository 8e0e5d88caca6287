using Vorlique.Game.Social;

namespace Vorlique.Game.Clubs;

/// <summary>The profile of a player met in a club's member list or chat.</summary>
public sealed class GuildPlayerProfilePopup : PlayerRelationPopup
{
    public static Node Build() => new GuildPlayerProfilePopup().BuildDialog();
}
