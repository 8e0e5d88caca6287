using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>
/// Something that the player did and the backend is to know. It lies in the <see cref="Outbox"/> until its answer has come. What follows
/// from the answer happens in the same save, so it says that in its methods and not around the call that added it.
/// </summary>
public abstract class Outgoing
{
    private const double SecondsBetweenTries = 10;

    /// <summary>The backend does a write <see cref="DatabaseReference.Once"/> under it, however often it is sent.</summary>
    public string id = "";

    /// <summary>What shares a lane goes out one after another. Lanes do not wait for each other.</summary>
    public virtual string Lane => GetType().Name;

    /// <summary>False while the game does not know enough to send it.</summary>
    public virtual bool IsReady => true;

    /// <summary>False for what neither pays nor costs anything. It does no harm if another of her devices never hears of it.</summary>
    public virtual bool NeedsUpload => true;

    /// <summary>For how many seconds it may wait, so that one upload of her save serves it and others. A guest's has none.</summary>
    public virtual double Patience => 0;

    /// <summary>The player waits to hear how it went. Otherwise she has to be told.</summary>
    public bool IsWatched { get; internal set; }

    public bool WasRefused { get; private set; }

    /// <summary>Her save holds it wherever she may go on playing.</summary>
    internal bool IsSaved { get => field || (!NeedsUpload && id != ""); set; }

    internal bool IsUnderway { get; set; }

    internal bool HasFailed { get; set; }

    internal int Rejections { get; set; }

    internal double DueAt { get; set; }

    internal bool IsDue => IsReady && Clock.RealTime >= DueAt && (!HasFailed || MultiplayerController.FirebaseAvailable());

    /// <summary>Called when her save is safe, and again until there is an answer.</summary>
    /// <exception cref="DatabaseException">The backend has refused it or not answered.</exception>
    public abstract Task Send();

    public virtual void OnDone()
    {
    }

    public virtual void OnRefused()
    {
    }

    internal void Refuse()
    {
        WasRefused = true;
        OnRefused();
    }

    /// <summary>A backend that cannot write drops the connection at every try, so they are some time apart.</summary>
    internal void Postpone(double triedAt) => (HasFailed, DueAt) = (true, triedAt + SecondsBetweenTries);
}
