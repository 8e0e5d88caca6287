namespace Vorlique.Backend;

/// <summary>The files of content/backend that are built into the backend, from which it fills a new database.</summary>
internal static class Seeds
{
    public static DataValue Read(string name)
    {
        using var file = new StreamReader(typeof(Seeds).Assembly.GetManifestResourceStream(name)!);
        return DataJson.Parse(file.ReadToEnd());
    }
}
