namespace Vorlique.Game.Competition;

/// <summary>The tag of a look in a running duel.</summary>
public sealed class SimpleMavetteInProgressUIController : DuelistPanel
{
    public static Node Build(bool isLocal) => new SimpleMavetteInProgressUIController().BuildTag(isLocal);
}
