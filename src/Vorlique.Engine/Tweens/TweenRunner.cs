/*
 * Holds tweens in the order they were started and advances the live ones; ending a tween only
 * marks it, and the list is cleaned after the pass.
 */
namespace Vorlique.Engine;

internal sealed class TweenRunner(Runtime runtime)
{
    private readonly List<Tween> tweens = [];
    private int lastId;

    public int Add(Tween tween)
    {
        tweens.Add(tween);
        return ++lastId;
    }

    public Tween? Find(int id) => tweens.Find(tween => tween.Id == id && tween.IsLive);

    public List<Tween> AllOf(Node owner) => tweens.FindAll(tween => tween.Owner == owner && tween is { IsChange: true, IsLive: true });

    public void Step(float delta)
    {
        // Tweens started by a callback are appended past this count and wait for the next step.
        for (int i = 0, count = tweens.Count; i < count; i++)
        {
            var tween = tweens[i];
            try
            {
                if (tween.IsLive && runtime.Runs(tween.Owner))
                {
                    tween.Advance(delta);
                }
            }
            catch (Exception error)
            {
                // A failing tween ends without its completion, and the others still advance.
                tween.End(complete: false);
                Log.Error($"A tween of \"{tween.Owner}\" failed.", error);
            }
        }

        tweens.RemoveAll(static tween => !tween.IsLive);
    }
}
