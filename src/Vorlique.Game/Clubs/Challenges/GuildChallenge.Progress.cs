namespace Vorlique.Game.Clubs;

public sealed partial class GuildChallenge
{
    public int StarTarget => members * neededStars;

    public int CityTarget => members * neededCities;

    /// <summary>From 0 to 1. Stars and cities count alike, and a challenge that asks for nothing is complete.</summary>
    public float GetChallengeProgress()
    {
        var (got, target) = (gotStars + (neededCities == 0 ? 0 : gotCities), StarTarget + CityTarget);
        return target == 0 ? 1 : Math.Min((float)got / target, 1);
    }
}
