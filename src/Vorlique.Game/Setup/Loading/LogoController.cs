using Vorlique.Game.Ui;

namespace Vorlique.Game.Setup;

/// <summary>Plays the opening logo once per run of the program; after a relaunch it is skipped.</summary>
public sealed class LogoController(AnimatePositionAndAlpha animation) : Component
{
    private static bool initialized;

    protected override void OnWake()
    {
        if (initialized)
        {
            Hide();
            return;
        }

        initialized = true;
        SoundManager.Instance.Play(Sound.WistrelLogo);
        var moveEndsLast = animation.FadeTime <= animation.MoveTime;
        animation.Initialize(Node);
        animation.AnimatePosition(moveEndsLast ? Hide : null);
        animation.AnimateAlpha(moveEndsLast ? null : Hide);
    }

    private void Hide() => Node.Active = false;
}
