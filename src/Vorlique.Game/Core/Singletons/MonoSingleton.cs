namespace Vorlique.Game.Core;

/// <summary>A component of which only one lives at a time: a later one destroys its own node. Overrides must call the base.</summary>
public abstract class MonoSingleton<T> : Component
    where T : MonoSingleton<T>
{
    public static T? instance { get; set; }

    protected override void OnWake()
    {
        if (instance is null)
        {
            instance = (T)this;
        }
        else
        {
            Node.Destroy();
        }
    }

    protected override void OnDestroy()
    {
        if (instance == this)
        {
            instance = null;
        }
    }
}
