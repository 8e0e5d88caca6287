namespace Vorlique.Backend;

/// <summary>What a job expects to use, so that a distant storage can fetch it for many jobs at once. The job is not bound by it.</summary>
/// <param name="IsOverdue">Another server has been in its way, and now the storage is to wait for it.</param>
internal sealed record Intent(string? UserId, NodePath? Node = null, bool Writes = false, bool IsOverdue = false);
