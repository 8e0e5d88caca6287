namespace Vorlique.Protocol;

/// <summary>What an operator has made of a player. Any role may ban; only a chat moderator and an admin remove messages.</summary>
public enum ModeratorRole
{
    None = 0,
    ChatModerator = 1,
    System = 2,
    PlaceHolder2 = 3,
    PlaceHolder3 = 4,
    PlaceHolder4 = 5,
    Admin = 6,
}
