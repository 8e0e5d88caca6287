namespace Vorlique.Backend;

/// <summary>The content of house-clubs.json.</summary>
/// <param name="Applications">What house players write when they ask to join a person's club.</param>
/// <param name="Icons">The player icons that they take in turn.</param>
internal sealed record HouseSociety(HouseClub[] Clubs, string[] Applications, int[] Icons);

/// <summary>One of the clubs that the house players keep.</summary>
/// <param name="Difficulty">What it chooses every week, as far as its size allows.</param>
/// <param name="Icon">Its moderator's icon, which is also the club's.</param>
internal sealed record HouseClub(string Name, string Description, int Size, Difficulty Difficulty, int Icon);
