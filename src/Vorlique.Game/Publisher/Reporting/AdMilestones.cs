namespace Vorlique.Game.Publisher;

/// <summary>The numbers of finished ads that get an analytics event of their own.</summary>
internal static class AdMilestones
{
    public static string? Overall(string count) => count is "10" or "20" or "30" or "40" or "50" ? $"ad_finished_{count}" : null;

    public static string? FirstDay(int daysSinceInstall, string count) =>
        daysSinceInstall < 1 && count is "2" or "4" or "6" or "8" or "10" or "15" or "20" or "25" ? $"ad_finished_24h_{count}" : null;
}
