namespace Vorlique.Game.Ui;

public static class RenderTextureExtensions
{
    /// <summary>The pixels in which a picture of the whole model is sharp on this screen.</summary>
    public static Vector2 GetOptimalRenderTextureSize()
    {
        var height = Math.Clamp(MathF.Round(Screen.Height * Screen.PixelsPerUnit), 1024, 2048);
        return new Vector2(height / 2, height);
    }
}
