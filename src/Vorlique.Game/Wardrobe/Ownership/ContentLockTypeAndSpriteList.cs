using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>The icon of each lock. The currencies bring their colours; the others are white, to be tinted.</summary>
public static class ContentLockTypeAndSpriteList
{
    public static Picture? SpriteOf(ContentLockType type) => type switch
    {
        ContentLockType.Ads => Icons.Video,
        ContentLockType.Competitions => Icons.Trophy,
        ContentLockType.DailyCompetitionReward => Icons.Calendar,
        ContentLockType.ClothingPackReward => Icons.Bag,
        ContentLockType.LevelingReward => Icons.Crown,
        ContentLockType.ClubReward => Icons.Shield,
        _ => type.Currency().Icon(),
    };
}
