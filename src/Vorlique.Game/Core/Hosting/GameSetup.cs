namespace Vorlique.Game.Core;

/// <summary>The order in which long-lived assets and services start, before the first scene.</summary>
public enum LaunchStep
{
    /// <summary>Large pictures, which workers parse beside all that follows.</summary>
    Pictures,
    Core,
    Services,

    /// <summary>Items, packs, backgrounds and looks: whatever the tables refer to.</summary>
    Catalogue,

    /// <summary>Cities, competitions, levels and rewards.</summary>
    Tables,
    Systems,
}

/// <summary>What each feature's one registration file adds its scenes, popups and start-up work to.</summary>
public sealed class GameSetup
{
    private readonly List<(LaunchStep Step, Action Start)> launch = [];

    public void Scene(string name, Func<Node> build) => Scenes.Register(name, build);

    public void Popup(string path, PopupCanvas canvas, Func<Node> build) => BaseScene.RegisterPopup(path, canvas, build);

    /// <summary>Runs once, after every feature has registered. Work of the same step runs in the order it was added.</summary>
    public void OnLaunch(LaunchStep step, Action start) => launch.Add((step, start));

    internal void Launch()
    {
        foreach (var (_, start) in launch.OrderBy(work => work.Step))
        {
            start();
        }
    }
}
