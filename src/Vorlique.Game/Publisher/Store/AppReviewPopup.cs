using Vorlique.Game.Core;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Runs the store's review flow. The store never says whether its sheet appeared, but a sheet pauses the game.</summary>
public sealed class AppReviewPopup : MonoSingleton<AppReviewPopup>
{
    private static bool monitorPause;

    public static bool PopupShown { get; private set; }

    public static void Show()
    {
        PopupShown = false;
        monitorPause = true;
        if (instance is not null)
        {
            RunReviewFlowAsync().Forget();
        }
    }

    protected override void OnPause(bool paused) => PopupShown |= monitorPause && !paused;

    private static async Task RunReviewFlowAsync()
    {
        if (await StoreReview.RequestReviewFlowAsync())
        {
            await StoreReview.LaunchReviewFlowAsync(ReviewSheet.AskAsync);
        }

        monitorPause = false;
    }
}
