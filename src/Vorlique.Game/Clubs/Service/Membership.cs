namespace Vorlique.Game.Clubs;

/// <summary>
/// The local player's place in a club. Her profile names the club, which is then read. Once she leaves she is in none, although the profile
/// goes on naming it until the backend has let her go.
/// </summary>
internal sealed class Membership
{
    private string named = "";
    private Guild? read;
    private bool isLeaving;

    /// <summary>Empty while she is in no club.</summary>
    public string ClubName => isLeaving ? "" : named;

    /// <summary>Null while she is in no club, or it has not been read.</summary>
    public Guild? Club => isLeaving ? null : read;

    /// <summary>Takes what her profile says, and tells whether that is news.</summary>
    public bool Follow(string clubName)
    {
        if (clubName == named)
        {
            return false;
        }

        (named, read, isLeaving) = (clubName, null, false);
        return true;
    }

    /// <summary>Takes a club that has been read, if it is hers and was missing.</summary>
    public bool TryFill(Guild club)
    {
        if (club.name != ClubName || read is not null)
        {
            return false;
        }

        read = club;
        return true;
    }

    public void Leave() => isLeaving = true;

    /// <summary>Puts her back into a club that she could not leave.</summary>
    public bool TryReturnTo(Guild club)
    {
        if (!isLeaving || club != read)
        {
            return false;
        }

        isLeaving = false;
        return true;
    }
}
