using Vorlique.Game.Setup;

namespace Vorlique.Game.Core;

public static class CoreFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Scene(SceneNames.BLANK_SCENE_NAME, () => BaseScene.Build());
        setup.OnLaunch(LaunchStep.Core, SceneNames.Initialize);
    }
}
