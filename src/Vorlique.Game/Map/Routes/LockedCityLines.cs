/*
 * Owns a fixed set of StraightAtoBLine children, added on waking, and aims them again on the first
 * frame and whenever the current city changes or a new one is unlocked. Setup reuses the same
 * lines, switching off those that would run past the last city.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Trails from the furthest city reached through the next locked ones, each fainter than the last.</summary>
public sealed class LockedCityLines : Component
{
    private const int LinesToShow = 5;
    private const float AlphaDropoff = 0.5f;

    private readonly StraightAtoBLine[] lines = [.. Enumerable.Range(0, LinesToShow).Select(_ => new StraightAtoBLine())];

    public void Setup()
    {
        var cities = CityObjectList.All;
        var first = cities.MostProgressed?.Index ?? 0;
        foreach (var (step, line) in lines.Index())
        {
            line.Activate(first + step + 1 < cities.Count());
            if (line.Active)
            {
                line.Setup(cities[first + step].Position, cities[first + step + 1].Position);
                // The alphas run 1, 0.5, 0.25, 0.125, 0.0625.
                line.Color = Theme.Lilac.WithAlpha(MathF.Pow(1 - AlphaDropoff, step));
            }
        }
    }

    protected override void OnWake() => Array.ForEach(lines, line => Node.Add(line));

    protected override void OnEnable()
    {
        this.Listen(CityObject.OnCurrentCityObjectChanged, _ => Setup());
        this.Listen(EventManager.OnNewCityUnlocked, _ => Setup());
    }

    protected override void OnFirstFrame() => Setup();
}
