using Vorlique.Services;

namespace Vorlique.Game.Clubs;

public sealed class GuildChallenge
{
    /// <summary>The challenge's place in its season, from "0".</summary>
    public string challengeId = "";
    public Guild.ChallengeDifficulty challengeDifficulty;
    public int gotStars;

    /// <summary>For each member.</summary>
    public int neededStars;
    public int gotCities;

    /// <summary>For each member; 0 unless the challenge is hard.</summary>
    public int neededCities;

    /// <summary>The number of members that the challenge is sized for.</summary>
    public int members;

    public int StarTarget => members * neededStars;

    public int CityTarget => members * neededCities;

    /// <summary>What the club still has to collect. Stars and cities count alike.</summary>
    public int Missing => StarTarget + CityTarget - gotStars - (neededCities == 0 ? 0 : gotCities);

    public static GuildChallenge From(DataSnapshot node, int presentMembers) => new()
    {
        challengeId = node.Key,
        challengeDifficulty = node.Child("difficulty").AsDifficulty(),
        gotStars = node.Child("GotStars").AsInt(),
        neededStars = node.Child("neededStars").AsInt(),
        gotCities = node.Child("GotCities").AsInt(),
        neededCities = node.Child("neededCities").AsInt(),
        members = node.HasChild("memberCount") ? node.Child("memberCount").AsInt() : presentMembers,
    };

    /// <summary>From 0 to 1. A challenge that asks for nothing is complete.</summary>
    public float GetChallengeProgress() =>
        StarTarget + CityTarget is not 0 and var target ? Math.Min((float)(target - Missing) / target, 1) : 1;
}
