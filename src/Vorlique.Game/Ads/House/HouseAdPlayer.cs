using Vorlique.Game.Publisher;
using Vorlique.Services.Advertising;

namespace Vorlique.Game.Ads;

/// <summary>
/// Shows one house advertisement over the paused game. It can be closed at any time, but counts only at the end of its countdown. There it
/// closes by itself, because the game pays only once it goes on.
/// </summary>
public sealed partial class HouseAdPlayer : Component
{
    /// <summary>Must stay below the configuration's reward time, after which any show pays, even a skipped one.</summary>
    public const int CountdownSeconds = 5;

    public const string NextCardKey = "house_ad_next_card";

    private readonly TaskCompletionSource<bool> watchedToEnd = new();
    private float elapsed;

    private bool IsCountedDown => elapsed >= CountdownSeconds;

    /// <summary>Plays the next card in turn, and answers whether it was watched to its end.</summary>
    public static async Task<bool> PlayAsync(AdFormat format)
    {
        // One frame has to run first, in which the game is covered and muted.
        var frame = Clock.FrameCount;
        await Clock.Until(() => Clock.FrameCount > frame, intervalMilliseconds: 0);

        var player = new HouseAdPlayer();
        Stage.Suspend(player.Build(HouseAdCard.TakeNext(), isRewarded: format == AdFormat.RewardedVideo));
        return await player.watchedToEnd.Task;
    }

    protected override void OnFrame()
    {
        elapsed += TimeUtils.capped_unscaled_delta_time;
        progress.Value = elapsed / CountdownSeconds;
        secondsLeft.Text = $"{Math.Ceiling(Math.Max(0, CountdownSeconds - elapsed))}s";
        if (IsCountedDown)
        {
            Close();
        }
    }

    private void Close()
    {
        Stage.Resume();
        watchedToEnd.TrySetResult(IsCountedDown);
    }
}
