/*
 * Draws small SVG pictures through the runtime and checks single pixels. The screen is 1080 by
 * 1920 units and the usual bitmap 540 by 960, so a unit is half a pixel and the middle lies at
 * (270, 480). Further tests cover the pointer in a wide window and the memory held by rasters.
 */
using SkiaSharp;

namespace Vorlique.Engine.Tests;

public sealed class DrawingTests : EngineTest
{
    /// <summary>
    /// Red above white makes it visible when the picture is upside down, and the seam between them
    /// marks its exact middle.
    /// </summary>
    public DrawingTests() => File.WriteAllText(Path.Combine(Folder, "flag.svg"), """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 20">
          <path d="M0 0h10v10H0z" fill="#f00"/><path d="M0 10h10v10H0z" fill="#fff"/>
        </svg>
        """);

    [Theory]
    [InlineData(0, 0xFFFF0000, 0xFFFFFF00)]
    [InlineData(180, 0xFFFFFF00, 0xFFFF0000)]
    public void APictureIsDrawnUprightTintedAndClipped(float rotation, uint upper, uint lower)
    {
        // Yellow leaves red as it is and turns white yellow. The picture overflows the 400-unit
        // clip, which spans pixel rows 380 to 580, so row 360 must show the background.
        var flag = new Node().With(new Image(Picture.Load("flag"), Fit.Cover) { Color = new Color(1, 1, 0) }).Square(800);
        Show(new Node().Square(400).Clipped().Holding(flag.Set(node => node.Rotation = rotation)));

        using var frame = Draw();

        Assert.Equal([new(upper), new SKColor(lower)], [frame.GetPixel(270, 400), frame.GetPixel(270, 560)]);
        Assert.Equal(frame.GetPixel(0, 0), frame.GetPixel(270, 360));
    }

    /// <summary>
    /// The spot lies 50 pixels above the middle, at (270, 430). A turn of 90 goes anticlockwise to
    /// (220, 480), and -45 moves it about 35 pixels right and 35 below the middle's level less
    /// that, to (305, 445).
    /// </summary>
    [Theory]
    [InlineData(0, 270, 430)]
    [InlineData(90, 220, 480)]
    [InlineData(-45, 305, 445)]
    public void APictureWithClearEdgesTurnsAndFollowsItsTintFromFrameToFrame(float rotation, int x, int y)
    {
        File.WriteAllText(Path.Combine(Folder, "spot.svg"), """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20"><circle cx="10" cy="5" r="2" fill="#fff"/></svg>
            """);
        var image = new Image(Picture.Load("spot"));
        Show(new Node().With(image).Square(400).Set(node => node.Rotation = rotation));

        // Blue comes twice, so one frame is drawn with nothing changed since the last.
        foreach (var tint in (SKColor[])[SKColors.Red, SKColors.Blue, SKColors.Blue, SKColors.White])
        {
            image.Color = new Color(tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f);
            using var frame = Draw();

            Assert.Equal(tint, frame.GetPixel(x, y));
            // The point opposite the spot must stay background, which shows that the clear parts
            // are not tinted.
            Assert.Equal(frame.GetPixel(0, 0), frame.GetPixel(540 - x, 960 - y));
        }
    }

    [Fact]
    public void APanoramaStandsInWhileItZoomsAndIsSharpAgainAfterwards()
    {
        var node = Show(new Node().With(new Panorama(Picture.Load("flag"))).Sized(4000, 8000));
        Draw().Dispose();
        (node.Scale, node.Y) = (new Vector2(7.3f), 200);
        Frames();
        using var moving = Draw();
        Frames(2);
        using var still = Draw();

        Assert.Equal([SKColors.Red, SKColors.White], [moving.GetPixel(270, 360), moving.GetPixel(270, 400)]);
        Assert.Equal([SKColors.Red, SKColors.White], [still.GetPixel(270, 378), still.GetPixel(270, 381)]);
    }

    [Fact]
    public void AWideWindowGetsSideBarsAndThePointerStillLandsWhereItIsDrawn()
    {
        Show(new Node().With(new Box(Color.White)).With(new Button(() => Heard.Add("corner"))).Square(100).At(Anchor.TopLeft));

        // Drawing comes before the pointer events because Draw resizes the runtime, and window
        // points are mapped by that size.
        using var frame = Draw(1600, 960);
        Runtime.Input.PointerDown(new Vector2(425, 10));
        Runtime.Input.PointerUp(new Vector2(425, 10));
        Frames(2);

        Assert.Equal(Screen.WidestAspect, Screen.Aspect, tolerance: 0.001f);
        Assert.Equal(SKColors.White, frame.GetPixel(425, 10));
        // The left bar ends between columns 405 and 425, so this pixel lies outside the screen.
        Assert.NotEqual(SKColors.White, frame.GetPixel(405, 10));
        Assert.Equal(["corner"], Heard);
    }

    [Fact]
    public void APulsingPictureReusesItsRasterAndManySizesStayWithinTheBudget()
    {
        var node = Show(new Node().With(new Image(Picture.Load("flag"), Fit.Stretch)).Square(2000));
        Draw().Dispose();
        var one = Runtime.RasterBytes;
        node.Scale = new Vector2(1.05f);
        Draw().Dispose();
        Assert.Equal(one, Runtime.RasterBytes);

        for (var i = 1; i <= 40; i++)
        {
            node.Width += 2;
            Draw(540, 960).Dispose();
        }

        // The loop draws 40 further widths, so keeping a raster for each would exceed 30 times the
        // first.
        Assert.InRange(Runtime.RasterBytes, one, 30 * one);
    }
}
