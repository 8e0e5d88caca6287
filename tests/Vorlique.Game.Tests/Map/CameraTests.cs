/*
 * Checks that the map camera glides, zooms and stays in bounds as it should. The flick test drives
 * the clock and the frames itself through Step, because its result must not depend on the frame
 * rate, and the other tests use the player's own gestures and waits. xUnit creates a new instance
 * for each test case, so the player is not shared between them.
 */
using System.Numerics;
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Map;

public sealed class CameraTests : IDisposable
{
    private readonly Player player = Player.Start();

    private static Camera Camera => Stage.Find<Camera>()!;
    private float X => player.Get(() => Camera.Position.X);

    public void Dispose() => player.Dispose();

    [Fact]
    public void AFlickCarriesTheMapAsFarAt144HzAsAt60()
    {
        var (slow, fast) = (Flick(60), Flick(144));

        // The finger covers 600 units, at 80 to a map unit.
        Assert.All([slow.Dragged, fast.Dragged], dragged => Assert.Equal(7.5f, dragged, tolerance: 0.01f));
        Assert.InRange(slow.Glided, 2, 12);
        Assert.Equal(slow.Halfway, fast.Halfway, tolerance: 0.01f);
        Assert.Equal(slow.Glided, fast.Glided, tolerance: 0.01f);
    }

    [Fact]
    public void TheWheelZoomsAboutThePointer()
    {
        player.LookAt("Paris");
        // Tap coordinates count half units from the top and screen coordinates whole units from
        // the bottom, so the pointer at (100, 700) below is (200, 2 * (960 - 700)) = (200, 520)
        // here.
        float[] UnderPointer() => player.Get(() => Camera.ScreenToWorld(new Vector2(200, 520)) is var at ? new[] { at.X, at.Y } : []);
        var before = UnderPointer();

        player.Scroll(100, 700, notches: 3);
        player.Wait(1);

        Assert.InRange(player.Get(() => Camera.Position.Z), -15, -13);
        Assert.Equal(before, UnderPointer(), (a, b) => MathF.Abs(a - b) < 0.01f);
    }

    [Theory]
    [InlineData(-500, 500, -90)]
    [InlineData(500, -500, -1)]
    public void TheViewNeverLeavesTheAtlas(float x, float y, float z)
    {
        player.Resize(1600, 960);
        player.Do(() => EventManager.RequestCameraAtPosition(new Vector3(x, y, z), CameraMovement.DefaultSpeed));
        player.Wait(1);

        // The view is a rectangle, so two opposite corners inside the atlas prove that all of it
        // is. The 0.01 allows for rounding.
        Assert.True(player.Get(() => Atlas.Extent.Inflate(0.01f) is var atlas
            && atlas.Contains(Camera.ScreenToWorld(Vector2.Zero))
            && atlas.Contains(Camera.ScreenToWorld(Screen.Size))));
        // The camera must also have moved well out towards the requested side, which one resting
        // in the middle would not.
        Assert.InRange(MathF.Abs(X), 40, 66);
    }

    [Fact]
    public void ADragThatBeginsOnAPanelLeavesTheMapAlone()
    {
        player.OpenMap();
        var (before, row) = (X, player.Locate("Brunch with Girlies"));

        player.Drag(row.X, row.Y, row.X + 200, row.Y - 100);

        Assert.Equal(before, X);
    }

    /// <summary>
    /// Drags for a quarter of a second, in 15 steps at 60 Hz or 36 at 144, then lets go. Returns
    /// the distance dragged, the glide after a twelfth of a second and the glide after a further
    /// second.
    /// </summary>
    private (float Dragged, float Halfway, float Glided) Flick(int hertz)
    {
        player.LookAt("Paris");
        var (start, steps) = (X, hertz / 4);
        Step(hertz, () => Runtime.Current.Input.PointerDown(new Vector2(450, 700)));
        for (var step = 1; step <= steps; step++)
        {
            var x = 450 - 300f * step / steps;
            Step(hertz, () => Runtime.Current.Input.PointerMove(new Vector2(x, 700)));
        }

        var released = X;
        Step(hertz, () => Runtime.Current.Input.PointerUp(new Vector2(150, 700)));
        // The release already took one frame, hence the minus one: 1 + 4 frames at 60 Hz and 1 +
        // 11 at 144 both last a twelfth of a second.
        Idle(hertz, frames: hertz / 12 - 1);
        var halfway = X - released;
        Idle(hertz, frames: hertz);
        return (released - start, halfway, X - released);
    }

    private void Idle(int hertz, int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Step(hertz, () => { });
        }
    }

    /// <summary>
    /// The order matters: the input is queued first, then the clock moves by exactly one frame, and
    /// only then does the frame run and see both.
    /// </summary>
    private void Step(int hertz, Action input)
    {
        player.Do(input);
        player.World.Time.Advance(TimeSpan.FromSeconds(1.0 / hertz));
        player.Do(() => Runtime.Current.Frame());
    }
}
