namespace Vorlique.Game.Publisher;

/// <summary>The descriptor of a build that an alternative store distributes.</summary>
public sealed record UDPData(string? key, string? udpStore, string? udpClientId, string? CloudProjectId);
