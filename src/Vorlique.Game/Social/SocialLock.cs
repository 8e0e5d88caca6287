using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Social;

/// <summary>Keeps friends, duels and chats shut until enough competitions are entered, and hidden while there is nobody to meet.</summary>
public static class SocialLock
{
    private const int CompetitionsToEnter = 10;

    /// <summary>Those who take turns on one computer may have become friends.</summary>
    public static bool IsAlone =>
        GameHost.Current.IsSolo && !GameHost.Current.SharesBackend() && PlayerFriends.GetConfirmedFriendCount() == 0;

    public static bool IsLocked => Statistics.TotalEnteredCompetitionsDuringLifetime() < CompetitionsToEnter;

    /// <summary>The last entry opened them, and she has not entered again since.</summary>
    public static bool HasJustOpened => Statistics.TotalEnteredCompetitionsDuringLifetime() == CompetitionsToEnter;

    /// <param name="popupName">Says what the entries open.</param>
    public static void Explain(string popupName) => UnlockFeatureByCompetitionsEnteredPopup.Show(popupName, CompetitionsToEnter);

    /// <summary>Friends are known only some time after the start.</summary>
    public static void HideWhileAlone(this Component button)
    {
        button.ListenUntilDestroyed(EventManager.OnConfirmedFriendStatusChanged, (_, _) => button.Node.Active = !IsAlone);
        button.Node.Active = !IsAlone;
    }
}
