using Vorlique.Game.Economy;
using Vorlique.Game.Online;

namespace Vorlique.Game.Clubs;

/// <summary>Founds a club, for which the player has paid.</summary>
public sealed class FoundedClub : Outgoing
{
    public string name = "";
    public GuildCore core = new();
    public int price;

    public override Task Send() => GuildsLoader.databaseGuildsReference.Child(name).Child("core").Once(id).SetRecordAsync(core);

    /// <summary>The name is taken, or another club has taken her in.</summary>
    public override void OnRefused()
    {
        BucksSystem.Wallet.Add(price);
        if (!IsWatched)
        {
            var text = FormattableString.Invariant($"'{name}' could not be created. Your {price} bucks are back.");
            Alerts.Announce("OOPS!!", text).Forget();
        }
    }
}
