namespace Vorlique.Tools;

/// <summary>A subject of ./dev bench. Every implementation in this assembly is offered under its name.</summary>
internal interface IBenchmark
{
    string Name { get; }

    string Description { get; }

    Task RunAsync(BenchReport report);
}
