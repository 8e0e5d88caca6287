/*
 * Declares the command line options, parses the arguments and hands their values to
 * DesktopGame.Run. The action's result becomes the exit code: 0 after a normal end, 2 when Run
 * returns false because progress was not saved, and 1 when a StartupException stopped the start.
 */
using System.CommandLine;
using Vorlique.Backend;
using Vorlique.Desktop;

// Comes before parsing, so that help and parse errors can also reach the console that started the
// program.
Terminal.Attach();

var data = new Option<string>("--data")
{
    Description = "The folder for progress, settings and the log.",
    HelpName = "DIR",
    DefaultValueFactory = _ => DataFolder.DefaultPath,
};
// Left out, this option yields null, as do the other text options without a default factory.
var server = new Option<string?>("--server")
{
    Description = "Join a shared server instead of playing solo. Each server has its own progress.",
    HelpName = "URL",
};
var formerly = new Option<string?>("--formerly")
{
    Description = "The address that the server had before it moved. Your progress comes along, and you need this only once.",
    HelpName = "URL",
};
var gpu = new Option<bool>("--gpu") { Description = "Draw with OpenGL even where no graphics card is behind it." };
var noGpu = new Option<bool>("--no-gpu") { Description = "Draw on the processor even where OpenGL is available." };
var link = new Option<string?>("--link") { Description = "The link that opens the game, such as vorlique://mylink/.", HelpName = "URL" };

var command = new RootCommand("Vorlique, the fashion dress-up game.") { data, server, formerly, gpu, noGpu, link };
command.SetAction(arguments =>
{
    try
    {
        // The order settles a conflict: with both --gpu and --no-gpu given, the processor wins.
        // With neither, the choice is left to Renderer.Fastest.
        var renderer = arguments.GetValue(noGpu) ? Renderer.Processor : arguments.GetValue(gpu) ? Renderer.OpenGL : Renderer.Fastest;
        var folder = arguments.GetRequiredValue(data);
        if (DesktopGame.Run(folder, arguments.GetValue(server), arguments.GetValue(formerly), renderer, arguments.GetValue(link)))
        {
            return 0;
        }

        StandardError.TryWriteLine("Vorlique could not save the latest progress. The disk may be full.");
        return 2;
    }
    catch (StartupException error)
    {
        // The reason goes to the message box as well as standard error, since a player who started
        // the game from the desktop may see no terminal.
        var reason = $"Vorlique cannot start: {error.Message}";
        StandardError.TryWriteLine(reason);
        Display.ShowError(reason);
        return 1;
    }
});

// A link may be any text, so one that begins with @ must not be read as a file of further arguments.
var parsed = command.Parse(args, new ParserConfiguration { ResponseFileTokenReplacer = null });

// The game answers Ctrl+C and SIGTERM itself, by saving first.
return parsed.Invoke(new InvocationConfiguration { ProcessTerminationTimeout = null });
