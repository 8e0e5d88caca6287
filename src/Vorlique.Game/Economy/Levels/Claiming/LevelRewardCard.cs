using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The face of a level's reward, framed in its tier's colour, wherever it is shown.</summary>
internal static class LevelRewardCard
{
    public static Node Build(LevelRewardObject slot, bool isPremium, Action onClick) =>
        Kit.Column(0,
                Kit.Layers(Kit.Art(PictureOf(slot)).Fill(), TimeOf(slot.LevelReward, Theme.SmallStrong)?.At(Anchor.BottomLeft)).Flexible(),
                Kit.Text(slot.LevelReward.Caption, Theme.Strong).OneLine().Sized(height: 64))
            .Named(slot.LevelReward.Caption)
            .Padded(new Insets(16, 24, 16, 16))
            .Filled(Theme.White, Theme.CardRadius)
            .Graded(isPremium ? Theme.PaleGold : Theme.White)
            .Bordered(isPremium ? Theme.Gold : Theme.Line, 5)
            .Shadowed()
            .Tappable(onClick);

    /// <summary>How long a buff lasts.</summary>
    public static Node? TimeOf(LevelReward reward, TextStyle style) => reward.Duration > 0
        ? Kit.Amount(Icons.Clock, TimeFormatter.FormatMilliseconds(reward.Duration), style).Tinted(Theme.DeepLilac).FitContent()
        : null;

    /// <summary>The picture of the reward's kind or, more tempting, a bundle's first piece.</summary>
    public static Picture? PictureOf(LevelRewardObject slot) =>
        slot.LevelReward.Items is [{ Visual: { } piece }, ..] ? piece : RewardTypeAndSpritesList.Instance.GetSprite(slot);
}
