using Vorlique.Game.Core;
using Vorlique.Game.Economy;

namespace Vorlique.Tools;

internal sealed class EconomyScenes : IFrameScenes
{
    public IEnumerable<FrameScene> Scenes =>
    [
        new("The prize wheel, spinning", player =>
        {
            player.Do(() => TokensSystem.BuyTokens(100));
            player.Do(() => Engine.Scenes.Load(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME));
            player.Tap("#Spin");
        }),
    ];
}
