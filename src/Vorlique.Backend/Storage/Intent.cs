namespace Vorlique.Backend;

/// <summary>What a job expects to use, so that a distant storage can fetch it for many jobs at once. The job is not bound by it.</summary>
/// <param name="IsOverdue">The storage is to wait for other servers, instead of putting the job off.</param>
internal record Intent(string? UserId, NodePath? Node = null, bool Writes = false, bool IsOverdue = false);

/// <summary>Another server is in the way of the running job, which has changed nothing yet and is to come again with this intent.</summary>
internal sealed class PutOffException(Intent intent) : Exception
{
    public Intent Intent => intent;
}
