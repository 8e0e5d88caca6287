namespace Vorlique.Backend;

/// <summary>A change as the feed carries it and listeners need it: where it was, but not what was written.</summary>
internal sealed record Touch(NodePath Path, bool IsPruning = false);
