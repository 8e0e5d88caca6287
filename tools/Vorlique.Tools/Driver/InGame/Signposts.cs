using Vorlique.Game.Core;
using Vorlique.Game.Tutorial;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Finds what the screen invites a tap on: the tutorial's finger or, where no guide leads, the screen's main button.</summary>
internal static class Signposts
{
    /// <summary>In window pixels.</summary>
    public static Vector2? Next()
    {
        var front = ScreenReader.Front;
        var invited = front.Find<PlaceTutorialPointerAtPosition>()?.Node ?? (IsGuided(front) ? null : MainButton(front));
        return invited is null ? null : Runtime.Current.ToWindow(invited.WorldRect.Center);
    }

    private static bool IsGuided(Node front) => front.Find<TutorialGuide>() is not null && BaseScene.Instance?.CurrentlyOpenedPopups == 0;

    private static Node? MainButton(Node front) => front.FindAll<ButtonLook>()
        .Where(look => look.Kind == ButtonKind.Main || look.Kind == ButtonKind.Prize)
        .Select(look => look.Node)
        .LastOrDefault(button => ScreenReader.IsVisible(button) && ScreenReader.AimAt(button).Obstacle is null);
}
