using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Game.Social;

/// <summary>Keeps friends, duels and chats shut until she has entered enough competitions, and while there is nobody to meet.</summary>
public static class SocialLock
{
    private const int CompetitionsToEnter = 10;

    /// <summary>Those who take turns on one computer may have become friends.</summary>
    public static bool IsAlone =>
        GameHost.Current.IsSolo && !GameHost.Current.SharesBackend() && PlayerFriends.GetConfirmedFriendCount() == 0;

    public static bool IsLocked => IsAlone || Statistics.TotalEnteredCompetitionsDuringLifetime() < CompetitionsToEnter;

    /// <param name="popupName">Says what the entries open.</param>
    public static void Explain(string popupName)
    {
        if (IsAlone)
        {
            ExplainAlone();
        }
        else
        {
            UnlockFeatureByCompetitionsEnteredPopup.Show(popupName, CompetitionsToEnter);
        }
    }

    public static void ExplainAlone() => BaseUnlockFeaturePopup.Show(PopupNames.PLAYING_SOLO_POPUP_NAME);
}
