using Vorlique.Probe;

/// <summary>The runtime calls this, by its name, before the program's own entry point.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        switch (Environment.GetEnvironmentVariable("VORLIQUE_PROBE"))
        {
            case "bare":
                BareWindow.Show();
                Environment.Exit(0);
                break;
            case "start":
                GameWatcher.Attach(tours: false);
                break;
            case "tour":
                GameWatcher.Attach(tours: true);
                break;
        }
    }
}
