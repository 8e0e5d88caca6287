/*
 * Gathers the tools' commands under one root command and runs the one that the arguments name.
 */
using System.CommandLine;
using System.Globalization;
using Vorlique.Tools;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

var root = new RootCommand("Play, picture and measure Vorlique without a window.");
foreach (var tool in Discovery.All<ITool>())
{
    root.Add(tool.CreateCommand());
}

try
{
    // The library's own handler would swallow a PlayException before the catch below could print
    // it.
    return await root.Parse(args).InvokeAsync(new InvocationConfiguration { EnableDefaultExceptionHandler = false });
}
catch (PlayException error)
{
    Console.WriteLine($"FAILED: {error.Message}");
    return 1;
}
