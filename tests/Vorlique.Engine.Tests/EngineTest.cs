/*
 * Gives engine tests a runtime whose clock, clipboard, logger and folders they control. Time
 * passes only through Frames, on which Seconds, Tap and Drag are built, so a test decides how many
 * frames lie between two inputs. Draw renders the present state without moving the clock.
 */
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Time.Testing;
using SkiaSharp;

namespace Vorlique.Engine.Tests;

/// <summary>A fresh runtime on a fake clock. A logged error fails the test unless it takes it from <see cref="Errors"/>.</summary>
public abstract class EngineTest : ILogger, IDisposable
{
    /// <summary>
    /// Property initialisers run before this body, so Folder and Time exist when Start reads them.
    /// </summary>
    protected EngineTest(bool usesWorkers = false) => Runtime = Start(usesWorkers);

    protected string Folder { get; } = Directory.CreateTempSubdirectory("vorlique").FullName;
    protected FakeTimeProvider Time { get; } = new();
    protected Runtime Runtime { get; }
    protected Queue<string> Errors { get; } = [];
    protected List<string> Heard { get; } = [];
    protected string Clipboard { get; set; } = "";

    public void Dispose()
    {
        // The folder goes first, so that it is removed even when the check for leftover errors
        // fails the test.
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(Errors);
    }

    IDisposable? ILogger.BeginScope<TState>(TState state) => null;

    bool ILogger.IsEnabled(LogLevel logLevel) => true;

    void ILogger.Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format)
    {
        if (level == LogLevel.Error)
        {
            Errors.Enqueue($"{state} {error}");
        }
    }

    /// <summary>Puts a node on a screen-filling root.</summary>
    protected static Node Show(Node node)
    {
        Stage.Add(new Node().Holding(node));
        return node;
    }

    /// <summary>
    /// Content and preferences share one folder, so a further call acts as a restart on the same
    /// data. The Runtime property keeps pointing to the first one.
    /// </summary>
    protected Runtime Start(bool usesWorkers = false) => new(new RuntimeSettings
    {
        ContentFolder = Folder,
        DataFolder = Folder,
        Time = Time,
        Logger = this,
        UsesWorkers = usesWorkers,
        ReadClipboard = () => Clipboard,
        WriteClipboard = text => Clipboard = text,
    });

    protected void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            // The clock moves before the frame, so the frame already sees the time that it stands
            // for.
            Time.Advance(TimeSpan.FromSeconds(1 / 60.0));
            Runtime.Frame();
        }
    }

    protected void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds * 60));

    protected void Tap(Vector2 point) => Drag(point, point);

    /// <summary>
    /// Seven moves from 0/6 to 6/6, with a frame after each, and one frame after the release make 8
    /// frames. A Tap therefore takes about 0.13 seconds.
    /// </summary>
    protected void Drag(Vector2 from, Vector2 to)
    {
        Runtime.Input.PointerDown(Runtime.ToWindow(from));
        for (var step = 0; step <= 6; step++)
        {
            Runtime.Input.PointerMove(Runtime.ToWindow(Vector2.Lerp(from, to, step / 6f)));
            Frames();
        }

        Runtime.Input.PointerUp(Runtime.ToWindow(to));
        Frames();
    }

    /// <summary>
    /// The caller owns the bitmap and has to dispose it.
    /// </summary>
    protected SKBitmap Draw(int width = 540, int height = 960)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        Runtime.Resize(width, height);
        Runtime.Draw(canvas);
        return bitmap;
    }
}
