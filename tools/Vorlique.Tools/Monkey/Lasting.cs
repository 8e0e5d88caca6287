namespace Vorlique.Tools;

/// <summary>Lets through only those differences that have been there at every glance for some seconds of the game.</summary>
internal sealed class Lasting(double seconds)
{
    private readonly Dictionary<string, double> since = [];

    public IEnumerable<string> Among(IEnumerable<string> differences)
    {
        var present = differences.ToHashSet();
        foreach (var settled in since.Keys.Except(present).ToList())
        {
            since.Remove(settled);
        }

        foreach (var difference in present)
        {
            since.TryAdd(difference, Clock.RealTime);
        }

        return since.Where(each => Clock.RealTime - each.Value > seconds).Select(each => each.Key);
    }
}
