namespace Vorlique.Backend;

/// <summary>What a job expects to use, so that a distant storage can fetch it for many jobs at once. The job is not bound by it.</summary>
/// <param name="IsOverdue">Other servers have been in its way too often, so the storage is to wait for them.</param>
internal sealed record Intent(string? UserId, NodePath? Node = null, bool Writes = false, bool IsOverdue = false);
