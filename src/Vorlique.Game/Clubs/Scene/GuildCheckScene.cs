/*
 * Tells whether the current scene is any other than the clubs scene.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

public static class GuildCheckScene
{
    public static bool CheckIfCurrentSceneChangedFromGuild() => !SceneNames.IsCurrentScene(SceneNames.GUILD_SCENE_NAME);
}
