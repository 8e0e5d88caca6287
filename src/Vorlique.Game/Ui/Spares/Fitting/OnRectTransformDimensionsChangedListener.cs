namespace Vorlique.Game.Ui;

/// <summary>Reports each change of its node's size.</summary>
public sealed class OnRectTransformDimensionsChangedListener : Component
{
    public event Action? OnDimensionsChanged;

    protected override void OnResized() => OnDimensionsChanged?.Invoke();
}
