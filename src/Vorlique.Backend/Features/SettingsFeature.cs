namespace Vorlique.Backend;

/// <summary>The remote settings, which only operators change, and the leaf from which clients learn the server's time.</summary>
internal sealed class SettingsFeature : Feature
{
    private const string Info = $"Default/{{mode}}/{NodeNames.GenericInfo}";

    public override IEnumerable<Rule> Rules =>
    [
        // The game reads its settings before it signs in.
        new($"{Info}/settings", Listen: _ => true),
        new($"{Info}/ts", Read: client => client.IsSignedIn, Write: client => client.IsSignedIn && client.IsServerTime) { Pace = null },
    ];

    public override void Prepare(IDatabase database, string mode)
    {
        var settings = NodePath.Parse($"Default/{mode}/{NodeNames.GenericInfo}/settings");
        if (!database.Exists(settings))
        {
            database.Write(settings, Seeds.Read("settings.json"));
        }
    }
}
