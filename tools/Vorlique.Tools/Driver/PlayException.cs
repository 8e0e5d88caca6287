namespace Vorlique.Tools;

/// <summary>A step that a player could not take, or an error that her game logged.</summary>
public sealed class PlayException(string message) : Exception(message);
