namespace Vorlique.Game.Map;

/// <summary>A tap on the bare map clears the selection.</summary>
public sealed class MapBackground : Component, IClickHandler
{
    public bool Interactable => false;

    public void OnClick(Press press) => CityObject.CurrentlySelected = null;
}
