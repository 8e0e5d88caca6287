/*
 * Plays a one-second clip whose marks are added out of order and whose middle mark pauses the
 * animator, then resumes it and follows it into the next clip.
 */
namespace Vorlique.Engine.Tests;

public sealed class AnimatorTests : EngineTest
{
    [Fact]
    public void MarksAreCalledOnceInOrderAndCanHoldTheClip()
    {
        var film = new Clip("film", 1) { Next = "idle" };
        var (animator, value) = (new Animator(film, new Clip("idle", 1) { Loops = true }), 0f);
        film.Track(v => value = v, Curve.Linear((0, 0), (1, 100)))
            .Mark(1, () => Heard.Add("end"))
            .Mark(0.5f, () => animator.Paused = true)
            .Mark(0, () => Heard.Add("start"));
        Show(new Node().With(animator));

        animator.Play("film");
        // Three seconds would outlast the clip, but the mark at 0.5 stops it halfway along the
        // line from 0 to 100.
        Seconds(3);
        Assert.Equal(50, value);

        animator.Paused = false;
        Seconds(3);
        Assert.Equal(["start", "end"], Heard);
        Assert.Equal((100, "idle"), (value, animator.Current?.Name));
    }
}
