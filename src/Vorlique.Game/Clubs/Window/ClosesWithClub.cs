using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

/// <summary>Beside a popup in which she deals with her club: closes it once she is out of that club.</summary>
internal sealed class ClosesWithClub : Component
{
    private readonly string club = GuildsLoader.playerGuildName;

    protected override void OnFrame()
    {
        if (GuildsLoader.playerGuildName != club)
        {
            Node.Get<Popup>()!.Close();
        }
    }
}
