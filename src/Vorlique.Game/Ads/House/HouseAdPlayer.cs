using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Services.Advertising;

namespace Vorlique.Game.Ads;

/// <summary>
/// Shows one house advertisement over the paused game. It can be closed at any time, but counts only at the end of its countdown. There it
/// closes by itself, because the game pays only once it goes on.
/// </summary>
public sealed class HouseAdPlayer : Component
{
    /// <summary>Must stay below the configuration's reward time, after which any show pays, even a skipped one.</summary>
    public const int CountdownSeconds = 5;

    public const string NextCardKey = "house_ad_next_card";

    private readonly TaskCompletionSource<bool> watchedToEnd = new();
    private Label secondsLeft = null!;
    private Slider progress = null!;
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

    private Node Build(HouseAdCard card, bool isRewarded) => Kit.Layers(
            Kit.Backdrop().Solid(),
            Kit.Column(32,
                    Kit.Row(Kit.Badge("AD", Theme.Ink), Kit.Subheading("Vorlique"), Kit.Spacer(), Kit.CloseButton(Close)),
                    Kit.Layers(Kit.Art(Picture.Load(card.Picture)).Fill(), Kit.Twinkles(4).Fill(Theme.Margin)).With(new PopIn()).Flexible(),
                    Kit.Title(card.Headline),
                    Kit.Paragraph(card.Text),
                    Footer(isRewarded))
                .Fill(Theme.Margin))
        .Named("HouseAd")
        .With(this);

    private Node Footer(bool isRewarded) => Kit.Column(16,
        Kit.Row(Kit.Bar(Theme.Rose).Bind(out progress).Flexible(), Kit.Subheading().Bind(out secondsLeft).Sized(80)),
        isRewarded ? Kit.Caption("Watch to the end to earn your reward") : null);

    private void Close()
    {
        Stage.Resume();
        watchedToEnd.TrySetResult(IsCountedDown);
    }
}
