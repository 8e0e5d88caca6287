namespace Vorlique.Game.Core;

/// <summary>A component of which only one lives at a time: a later one destroys its own node.</summary>
public abstract class MonoSingleton<T> : Component
    where T : MonoSingleton<T>
{
    public static T? instance { get; set; }

    protected sealed override void OnWake()
    {
        if (instance is null)
        {
            instance = (T)this;
            OnFirstWake();
        }
        else
        {
            Node.Destroy();
        }
    }

    /// <summary>Called as the one that stays wakes.</summary>
    protected virtual void OnFirstWake()
    {
    }

    protected override void OnDestroy()
    {
        if (instance == this)
        {
            instance = null;
        }
    }
}
