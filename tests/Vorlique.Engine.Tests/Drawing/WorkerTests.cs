/*
 * Checks what the screen shows while pictures are rendered on workers. UntilCaughtUp draws frame
 * after frame until the screen reports that nothing is outstanding and returns the colours seen in
 * the middle, so a gap would appear as an extra colour between the expected ones.
 */
using SkiaSharp;

namespace Vorlique.Engine.Tests;

public sealed class WorkerTests() : EngineTest(usesWorkers: true)
{
    private static readonly SKColor Red = new(0xFFFE0000);
    private static readonly SKColor Blue = new(0xFF0000FE);

    [Fact]
    public void ASceneBeginsWholeAndALargePictureThatChangesLeavesNoGap()
    {
        var image = new Image(Paint("red", Red), Fit.Stretch);
        var node = new Node().With(image).Square(800);
        Scenes.Register("Scene", () => new Node().Holding(node));
        Scenes.Load("Scene");
        // Red alone means that not even the first frame showed the empty background.
        Assert.Equal([Red], UntilCaughtUp());

        image.Picture = Paint("blue", Blue);
        Assert.Equal([Red, Blue], UntilCaughtUp());

        // Changing the size calls for a new raster, during which the old blue one has to stay up.
        node.Square(900);
        Assert.Equal([Blue], UntilCaughtUp());
    }

    [Fact]
    public void AFigureKeepsHerClothesUntilTheLastThatSheWasGivenAreReady()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "figure", "skins"));
        Directory.CreateDirectory(Path.Combine(Folder, "figure", "prints"));
        Directory.CreateDirectory(Path.Combine(Folder, "figure", "animations"));
        // The slot is named "top", like the group that Paint writes into its SVG files.
        File.WriteAllText(Path.Combine(Folder, "figure", "skeleton.json"), """
            {
              "size": [100, 100], "bones": [], "stances": [], "variants": {},
              "fields": { "body": { "cell": [50, 50], "bones": [] } }, "slots": [{ "name": "top", "field": "body" }]
            }
            """);
        Paint("figure/skins/red", Red);
        Paint("figure/skins/blue", Blue);
        var data = SkeletonData.Load("figure");
        var figure = new SkeletonAnimation(data);
        Show(new Node().With(figure).Square(400));
        figure.Skeleton.SetSkin(data.FindSkin("red"));
        Assert.Equal(Red, UntilCaughtUp()[^1]);

        // Gives her the skin she already wears and, one frame later, another, so the second change
        // arrives right after the first. Red must hold until blue is ready.
        figure.Skeleton.SetSkin(data.FindSkin("red"));
        NextFrame();
        figure.Skeleton.SetSkin(data.FindSkin("blue"));
        Assert.Equal([Red, Blue], UntilCaughtUp());
    }

    [Fact]
    public void APictureThatFailsOnAWorkerIsReportedAndNotWaitedFor()
    {
        // The open group and root element make the XML incomplete, so drawing it fails.
        File.WriteAllText(Path.Combine(Folder, "torn.svg"), """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><g>""");
        Show(new Node().With(new Image(Picture.Load("torn"))).Square(800));

        UntilCaughtUp();

        // Dequeue also takes the expected error off the queue, which must be empty when the test
        // is disposed.
        Assert.Contains("failed to draw", Errors.Dequeue());
    }

    private Picture Paint(string name, SKColor color)
    {
        // The mask drops the alpha byte, and x6 keeps leading zeros: blue 0xFF0000FE becomes
        // "0000fe".
        File.WriteAllText(Path.Combine(Folder, $"{name}.svg"), $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <g id="top"><path d="M0 0h100v100H0z" fill="#{(uint)color & 0xFFFFFF:x6}"/></g>
            </svg>
            """);
        return Picture.Load(name);
    }

    private SKColor NextFrame()
    {
        Frames();
        using var frame = Draw();
        return frame.GetPixel(270, 480);
    }

    /// <summary>The colours that the middle of the screen goes through.</summary>
    private List<SKColor> UntilCaughtUp()
    {
        List<SKColor> colors = [];
        // The condition itself draws the frames, so at least one colour is recorded, and the last
        // belongs to the frame after which nothing was outstanding.
        var caughtUp = SpinWait.SpinUntil(
            () =>
            {
                colors.Add(NextFrame());
                return !Screen.IsCatchingUp;
            },
            TimeSpan.FromMinutes(1));
        Assert.True(caughtUp);
        // Distinct keeps the order of first appearance: red, red, blue gives red, blue. A colour
        // that returned later would not be listed again.
        return [.. colors.Distinct()];
    }
}
