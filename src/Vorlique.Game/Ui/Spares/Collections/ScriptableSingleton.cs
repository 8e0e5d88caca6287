namespace Vorlique.Game.Ui;

/// <summary>A settings object that stays for the whole run; the first one to be enabled is the one that counts.</summary>
public abstract class ScriptableSingleton<T>
    where T : ScriptableSingleton<T>
{
    public static T? Instance { get; set; }

    public virtual void OnEnable() => Instance ??= (T)this;

    public virtual void OnDisable()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
