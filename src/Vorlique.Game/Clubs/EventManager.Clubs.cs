using Vorlique.Game.Clubs;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<List<GuildListItem>> OnRecommendedGuildsListChanged = new();
    public static readonly GameEvent<List<GuildListItem>> OnSearchedGuildsListChanged = new();

    public static void RecommendedGuildsListChanged(List<GuildListItem> guildList) => OnRecommendedGuildsListChanged.Raise(guildList);

    public static void SearchedGuildsListChanged(List<GuildListItem> guildList) => OnSearchedGuildsListChanged.Raise(guildList);
}
