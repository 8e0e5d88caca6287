namespace Vorlique.Services;

public sealed record CrashReport(DateTimeOffset Time, string Error);

/// <summary>The crash-report service. It keeps the latest reports in the data folder and sends nothing.</summary>
public static class CrashReports
{
    private const string FileName = "crash-reports.json";
    private const int Capacity = 50;

    public static IReadOnlyList<CrashReport> All => DeviceFiles.Read<List<CrashReport>>(FileName);

    public static void Record(Exception error) => DeviceFiles.Change<List<CrashReport>>(FileName, reports =>
    {
        reports.Add(new CrashReport(DeviceFiles.Time.GetUtcNow(), error.ToString()));
        reports.RemoveRange(0, Math.Max(0, reports.Count - Capacity));
    });
}
