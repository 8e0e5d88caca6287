namespace Vorlique.Game.Map;

/// <summary>Shows a picture, unless the player is in the air.</summary>
public sealed class CityBackground(Image image) : Component
{
    public void Setup(Picture sprite)
    {
        if (CityObject.CurrentlyAt is not null)
        {
            image.Picture = sprite;
        }
    }
}
