namespace Vorlique.Game.Tests;

/// <summary>Tests that wait on a real socket. They run after the others, whose load would use up their patience.</summary>
[CollectionDefinition(nameof(RealTime), DisableParallelization = true)]
public sealed class RealTime;
