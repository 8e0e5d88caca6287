/*
 * Plain data of one competition: its ids, city, texts, duration, price and rewards.
 * DynamicCompetitionObject wraps it and lets either id change only while it is still 0.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>A competition as the server would define it.</summary>
public class DynamicCompetition
{
    public int clientSideID;
    public int serverID;
    public int cityID;
    public string? spriteURL;
    public string description = "";
    public string name = "";
    public long duration;
    public Price entryPrice = new();
    public List<Reward> rewards = [];
}
