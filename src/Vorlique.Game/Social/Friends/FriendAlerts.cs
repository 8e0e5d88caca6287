using Vorlique.Game.Core;

namespace Vorlique.Game.Social;

internal static class FriendAlerts
{
    /// <summary>Tells the player that an action failed, given as in "remove friend".</summary>
    public static void CouldNot(string action) => AlertPopup.Show("OOPS!", $"Could not {action}. Please try again later.");

    /// <summary>Tells why an action is not done, if it is not.</summary>
    public static void Explain(RequestStatus status, string action)
    {
        if (status is not (RequestStatus.Success or RequestStatus.Waiting))
        {
            CouldNot(action);
        }
    }

    public static void ExplainAccepting(RequestStatus status)
    {
        if (status == RequestStatus.LimitReached)
        {
            AlertPopup.Show("OOPS!", "Can't accept friend request because the friend limit is reached.");
        }
        else
        {
            Explain(status, "accept friend request");
        }
    }
}
