using Vorlique.Game.Core;

namespace Vorlique.Game.Clubs;

/// <summary>Beside a popup about her club, or about finding one: closes it once she is out of the club, or has one.</summary>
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
