namespace Vorlique.Services.Telemetry;

/// <summary>The app store's review sheet. A desktop has no store, so the game shows its own, and the answer is recorded.</summary>
public static class StoreReview
{
    public const string Service = "store review";

    /// <summary>Answers whether the flow may be launched.</summary>
    public static async Task<bool> RequestReviewFlowAsync()
    {
        LocalLog.Record(Service, "RequestReviewFlow");
        await Task.Yield();
        return true;
    }

    public static async Task LaunchReviewFlowAsync(Func<Task<int?>> askForStars) =>
        LocalLog.Record(Service, "LaunchReviewFlow", ("stars", await askForStars()));
}
