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
        })
        {
            // Half the screen is resampled at a new angle in every frame; nine floors is about one frame at 60 Hz.
            Floors = 9,
        },
    ];
}
