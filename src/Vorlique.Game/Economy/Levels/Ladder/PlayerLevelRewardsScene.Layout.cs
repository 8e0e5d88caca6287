/*
 * Assembles the ladder screen: the bar, the level rows and the score go into one scrolling column
 * under a fixed header.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public sealed partial class PlayerLevelRewardsScene
{
    public static Node Build()
    {
        var screen = new PlayerLevelRewardsScene();
        // The bar must exist before the rows, which ask it for the level last celebrated.
        var bar = LevelRewardsPopupLikesBar.Build(out screen.likesBar);
        // Heights on the ladder grow upwards from its foot, so the rows are laid out from the last
        // level down to the first.
        var rows = PlayerLevelSystem.PlayerLevels.Reverse()
            .Select(level => RewardedLevel.Build(level, reached: level.LevelID <= screen.likesBar.PreviouslyReachedLevelID));
        var ladder = Kit.Column(0, [bar, .. rows, screen.likesBar.BuildScore()])
            .Padded(Insets.Symmetric(0, LevelRewardsPopupLikesBar.Padding));
        // Sorting turns the rows' top-down order back into rising levels.
        screen.items.AddRange(ladder.FindAll<RewardedLevelItem>().OrderBy(item => item.LevelID));

        var header = Kit.Column(4,
                Kit.Row(Kit.BackButton(screen.CloseButtonClicked), Kit.Title("Level Rewards").Flexible(), Kit.Space(Theme.TapSize)),
                Kit.Caption("Your best stars in each competition raise your level."))
            .Padded(Theme.Gap);
        var page = Kit.Column(0, header, Kit.Divider(), Kit.ScrollDown(ladder).Flexible().Bind(out screen.scroll))
            .Fill(StandardScene.BarInsets);
        return StandardScene.BuildTitled(Kit.Backdrop(), page.With(screen));
    }
}
