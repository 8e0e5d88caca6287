namespace Vorlique.Services;

/// <summary>What a listener hears: a snapshot, or else the error that ended the listener.</summary>
public sealed record DatabaseEventArgs(DataSnapshot? Snapshot, DatabaseException? Error);
