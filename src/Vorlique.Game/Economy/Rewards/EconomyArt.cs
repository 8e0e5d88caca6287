/*
 * Finds economy pictures by file name, or by reward type through the shared sprite list.
 */
namespace Vorlique.Game.Economy;

/// <summary>The pictures under <c>content/art/economy</c>.</summary>
internal static class EconomyArt
{
    public static Picture Load(string name) => Picture.Load("art/economy/" + name);

    public static Picture? Illustration(this RewardType type) => RewardTypeAndSpritesList.Instance.GetSprite(type);
}
