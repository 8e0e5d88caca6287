using Vorlique.Game.Publisher;

namespace Vorlique.Tools;

/// <summary>The debug console as the tools and the tests reach it. Only their own players' builds have this password.</summary>
public static class ConsoleAccess
{
    public const string Password = "tester";

    public static Dictionary<string, string> Settings => new() { ["console-password-digest"] = DebugConsole.computeHash(Password) };

    extension(Player player)
    {
        public void TapCorner(int times = DebugConsole.CLICK_THRESHOLD)
        {
            var corner = player.Get(() => Runtime.Current.ToWindow(Screen.Size - new Vector2(10)));
            for (var tap = 0; tap < times; tap++)
            {
                player.Tap(corner.X, corner.Y, thenWait: 0.1);
            }
        }

        /// <summary>Types a line into the field that has the focus, and sends it.</summary>
        public void Command(string line)
        {
            player.Type(line);
            player.Press(Key.Enter);
            player.Wait(0.1);
        }

        public void OpenConsole(string? tab = null)
        {
            player.TapCorner();
            player.Command(Password);
            if (tab is not null)
            {
                player.Tap("#ConsoleMenu");
                player.Tap($"#Button-{tab}");
            }
        }
    }
}
