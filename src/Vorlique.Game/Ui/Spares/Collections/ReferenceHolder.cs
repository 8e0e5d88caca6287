namespace Vorlique.Game.Ui;

/// <summary>Keeps objects referenced for as long as its node lives.</summary>
public sealed class ReferenceHolder(params IReadOnlyList<object> references) : Component
{
    public IReadOnlyList<object> References => references;
}
