using System.CommandLine;
using Vorlique.Server;

var storage = new StorageOptions();
var urls = new Option<string?>("--urls")
{
    Description = $"Where to listen; several addresses are joined by semicolons. [default: {GameServer.DefaultUrl}]",
    HelpName = "URL",
};
var house = new Option<bool>("--house-players") { Description = "Add simulated players who compete and vote." };

var root = new RootCommand("Serves Vorlique to a group of players.") { storage.Data, storage.Database, urls, house };
root.SetAction(arguments => GameServer.RunAsync(() => storage.Read(arguments), arguments.GetValue(urls), arguments.GetValue(house)));
foreach (var command in new OperatorCommands(storage).All())
{
    root.Add(command);
}

// The web host handles SIGTERM and Ctrl+C itself, and needs more time than the command line library would give it.
return await root.Parse(args).InvokeAsync(new InvocationConfiguration { ProcessTerminationTimeout = null });
