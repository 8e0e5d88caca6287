namespace Vorlique.Game.Publisher;

/// <summary>One of several interchangeable ways to run a feature.</summary>
public interface IABTestable
{
    /// <summary>Switches this variant on.</summary>
    void Init();
}
