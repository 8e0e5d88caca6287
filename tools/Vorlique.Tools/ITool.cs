using System.CommandLine;

namespace Vorlique.Tools;

/// <summary>A command of ./dev. Every implementation in this assembly is offered.</summary>
internal interface ITool
{
    Command CreateCommand();
}
