/*
 * Turns lifecycle callbacks into lines such as "a wake" in a list given by the test. Several
 * probes can share one list, which then shows the order across nodes.
 */
namespace Vorlique.Engine.Tests;

/// <summary>Writes down each callback that it gets.</summary>
internal sealed class Probe(string name, List<string> heard) : Component
{
    /// <summary>
    /// Runs after the wake has been written down, so whatever it sets off appears later in the
    /// list.
    /// </summary>
    public Action<Probe>? Waking { get; init; }
    /// <summary>
    /// Runs in each frame, after its line. A throwing action therefore still leaves a record.
    /// </summary>
    public Action<Probe>? Ticking { get; init; }

    protected override void OnWake()
    {
        heard.Add($"{name} wake");
        Waking?.Invoke(this);
    }

    protected override void OnEnable() => heard.Add($"{name} enable");

    protected override void OnFirstFrame() => heard.Add($"{name} first");

    protected override void OnFrame()
    {
        heard.Add($"{name} frame");
        Ticking?.Invoke(this);
    }

    protected override void OnDisable() => heard.Add($"{name} disable");

    protected override void OnDestroy() => heard.Add($"{name} destroy");

    protected override void OnPause(bool paused) => heard.Add($"{name} {(paused ? "pause" : "resume")}");
}
