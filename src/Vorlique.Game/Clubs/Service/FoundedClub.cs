using Vorlique.Game.Economy;
using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

/// <summary>Founds a club, for which the player has paid.</summary>
public sealed class FoundedClub : Outgoing
{
    public string name = "";
    public GuildCore core = new();
    public int price;

    public bool WasRefused { get; private set; }

    public override async Task Send()
    {
        await Upload();
        await GuildsLoader.databaseGuildsReference.Child(name).Child("core").Once(id).SetRecordAsync(core);
    }

    public override void OnRefused()
    {
        WasRefused = true;
        BucksSystem.Wallet.Add(price);
    }
}
