using Vorlique.Engine;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>A player in a scene with nothing but the frame, for testing what every scene shares.</summary>
internal static class Sandbox
{
    public const string First = "FirstSandbox";
    public const string Second = "SecondSandbox";

    public static Player Start()
    {
        var player = Player.Start();
        player.Do(() =>
        {
            Scenes.Register(First, () => StandardScene.Build(SceneParts.All, Kit.Backdrop()));
            Scenes.Register(Second, () => StandardScene.Build(SceneParts.All, Kit.Backdrop()));
        });
        player.GoTo(First);
        return player;
    }
}
