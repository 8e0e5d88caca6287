namespace Vorlique.Game.Online;

/// <summary>A look as the database stores it: the player's name, and the background id followed by the clothing ids.</summary>
public class UserData
{
    public string name = "";
    public List<int> ids = [];
}

/// <summary>A look together with the player it belongs to.</summary>
public class UIDUserData : UserData
{
    public string UID = "";
}
