using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>
/// Something that the player did and the backend is to know. It lies in the <see cref="Outbox"/> until its answer has come. What follows
/// from the answer happens in the same save, so it says that in its methods and not around the call that added it.
/// </summary>
public abstract class Outgoing
{
    /// <summary>The backend does a write <see cref="DatabaseReference.Once"/> under it, however often it is sent.</summary>
    public string id = "";

    /// <summary>What shares a lane goes out one after another. Lanes do not wait for each other.</summary>
    public virtual string Lane => GetType().Name;

    /// <exception cref="DatabaseException">The backend has refused it or not answered.</exception>
    public abstract Task Send();

    public virtual void OnDone()
    {
    }

    public virtual void OnRefused()
    {
    }

    /// <summary>For what must not be missing on her other devices once the backend has done it.</summary>
    protected static async Task Upload()
    {
        if (!await FileDatabase.ForceSaveAsync())
        {
            throw new DatabaseException(BackendError.Unreachable, "The save could not be uploaded.");
        }
    }
}
