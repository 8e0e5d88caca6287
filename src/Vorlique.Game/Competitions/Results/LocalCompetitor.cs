using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Competition;

/// <summary>Finds the player in the duel that a scene was opened to show.</summary>
internal static class LocalCompetitor
{
    /// <summary>A duel that she is not in sends her back to the map, and gives null.</summary>
    public static CompetitionUserData? FindOrLeave(CompetitionEntry? duel)
    {
        var localUser = duel?.usrs.Find(user => user.UID == MultiplayerController.LocalUserUID);
        if (localUser is null)
        {
            Log.Error("We loaded the appropriate competition entry, but could not find the local user!");
            LeaveOnceArrived().Forget();
        }

        return localUser;
    }

    // A scene change asked for while the fade into this scene still runs would be dropped.
    public static async Task LeaveOnceArrived()
    {
        await Clock.Until(() => !Transition.InTransition);
        Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
    }
}
