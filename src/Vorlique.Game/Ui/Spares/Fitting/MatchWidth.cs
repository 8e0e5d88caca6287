namespace Vorlique.Game.Ui;

/// <summary>As wide as another node.</summary>
public sealed class MatchWidth(Node referenceRect) : Component
{
    public void SetWidth() => Node.Width = referenceRect.Width;

    protected override void OnEnable() => SetWidth();
}
