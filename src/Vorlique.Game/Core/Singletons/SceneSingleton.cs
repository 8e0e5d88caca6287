namespace Vorlique.Game.Core;

/// <summary>A component of which a scene has at most one: a later one takes itself off its node. Overrides must call the base.</summary>
public abstract class SceneSingleton<T> : Component
    where T : SceneSingleton<T>
{
    public static T? Instance { get => field.OrNull(); private set; }

    protected override void OnWake()
    {
        if (Instance is null)
        {
            Instance = (T)this;
        }
        else
        {
            Remove();
        }
    }
}
