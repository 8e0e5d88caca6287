namespace Vorlique.Game.Online;

/// <summary>The look sent with a challenge to a friend.</summary>
public class FriendUserData : UIDUserData
{
    public FriendUserDataSettings settings = new();

    public FriendUserData()
    {
    }

    public FriendUserData(UIDUserData look)
    {
        name = look.name;
        ids = [.. look.ids];
        UID = look.UID;
    }
}

/// <summary>The server times at which the challenger's buffs run out; 0 for a buff that is not active.</summary>
public class FriendUserDataSettings
{
    public long halfDurationExpiration;
    public long doubleRewardsExpiration;
}
