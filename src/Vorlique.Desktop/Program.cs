using System.CommandLine;
using Vorlique.Desktop;

var data = new Option<string>("--data")
{
    Description = "The folder for progress, settings and the log.",
    HelpName = "DIR",
    DefaultValueFactory = _ => DataFolder.DefaultPath,
};
var server = new Option<string?>("--server")
{
    Description = "Join a shared server instead of playing solo. Each server has its own progress.",
    HelpName = "URL",
};
var noGpu = new Option<bool>("--no-gpu") { Description = "Draw on the processor even where OpenGL is available." };

var command = new RootCommand("Vorlique, the fashion dress-up game.") { data, server, noGpu };
command.SetAction(arguments =>
{
    try
    {
        DesktopGame.Run(arguments.GetRequiredValue(data), arguments.GetValue(server), useGpu: !arguments.GetValue(noGpu));
        return 0;
    }
    catch (StartupException error)
    {
        Console.Error.WriteLine($"Vorlique cannot start: {error.Message}");
        return 1;
    }
});

// The game answers Ctrl+C and SIGTERM itself, by saving first.
return command.Parse(args).Invoke(new InvocationConfiguration { ProcessTerminationTimeout = null });
