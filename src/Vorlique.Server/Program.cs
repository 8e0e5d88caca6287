using System.CommandLine;
using Vorlique.Server;

var data = new Option<string>("--data")
{
    Description = "The folder that holds the database.",
    HelpName = "DIR",
    Required = true,
    Recursive = true,
};
var urls = new Option<string?>("--urls")
{
    Description = $"Where to listen; several addresses are joined by semicolons. [default: {GameServer.DefaultUrl}]",
    HelpName = "URL",
};

var root = new RootCommand("Serves Vorlique to a group of players.") { data, urls };
root.SetAction(arguments => GameServer.RunAsync(arguments.GetRequiredValue(data), arguments.GetValue(urls)));
foreach (var command in new OperatorCommands(data).All())
{
    root.Add(command);
}

// The web host handles SIGTERM and Ctrl+C itself, and needs more time than the command line library would give it.
return await root.Parse(args).InvokeAsync(new InvocationConfiguration { ProcessTerminationTimeout = null });
