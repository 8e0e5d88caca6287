namespace Vorlique.Game.Core;

/// <summary>A picture in the image map, as the bytes of a PNG file.</summary>
public class ImageSaveData : SaveData
{
    public const int Rgb24 = 3;

    public byte[] bytes = [];
    public int width;
    public int height;
    public int textureFormat;
}
