using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>Tells the player as soon as the duel that she is dressing for can no longer take place, and takes her back to the map.</summary>
public sealed class FriendDuelGuard : Component
{
    protected override void OnFrame()
    {
        if (!Transition.IsBusy
            && CompetitionObject.Current is { } competition
            && CompetitionEnterManager.FriendDuel?.ObstacleIn(competition) is { } obstacle)
        {
            CompetitionEnterManager.Cleanup();
            AlertPopup.Show("OOPS!", obstacle, () => Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME));
        }
    }
}
