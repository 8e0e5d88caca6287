using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>One shown look: a player's model in front of her background, drawn into whatever rectangle its node is given.</summary>
public sealed class SimpleMavetteController : Component
{
    private LookStage stage = null!;
    private Node winDecoration = null!;

    private SimpleMavetteController(SimpleMavette mavette) => Mavette = mavette;

    public SimpleMavette Mavette { get; }

    public LookStage Stage => stage;

    /// <summary>Sparkles around her, hidden until the results screen shows them.</summary>
    public Node LocalPlayerWinAnimation => winDecoration;

    public UserData? UserData { get; private set; }

    public Loadout? Loadout { get; private set; }

    /// <summary>The panel with her name, when the screen has one.</summary>
    public SimpleMavetteUIController? UIController { get; set; }

    public static Node Build(out SimpleMavetteController controller, float cornerRadius = 0)
    {
        controller = new SimpleMavetteController(new SimpleMavette());
        return LookStage.Build(controller.Mavette, out controller.stage)
            .Clipped(cornerRadius)
            .Holding(Kit.Twinkles().Fill().Hidden().As(out controller.winDecoration))
            .With(controller);
    }

    /// <summary>Shows a player's look, and her name on the panel.</summary>
    public void Setup(UserData user, bool withBackground = true)
    {
        UserData = user;
        UIController?.DisplayName(user.name);
        Setup(Loadout.FromIds(user.ids), withBackground);
    }

    public void Setup(Loadout loadout, bool withBackground = true)
    {
        Loadout = loadout;
        stage.Background = withBackground ? loadout.Background : null;
        Mavette.LoadWholeSkin(loadout.Clothes);
    }

    public void PlayWin() => Mavette.PlayAnimation(MavetteAnimations.Win);

    public void PlayLose() => Mavette.PlayAnimation(MavetteAnimations.Lose, MavetteAnimations.LoopingLose);

    /// <summary>Switches the display off while its panel has slid this far, or further, to either side.</summary>
    public void CheckIfVisible(float threshold) => ShowContent(MathF.Abs((UIController?.Node ?? Node).X) < threshold);

    public void DisableController()
    {
        UserData = null;
        Loadout = null;
        UIController?.Node.Active = false;
        Node.Active = false;
    }

    public void ResetController()
    {
        UIController?.Node.Active = true;
        ShowContent(true);
    }

    private void ShowContent(bool visible)
    {
        UIController?.SetActive(visible);
        Node.Active = visible;
    }
}
