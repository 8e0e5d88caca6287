using Vorlique.Game.Competition;
using Vorlique.Game.Online;
using Vorlique.Services;

namespace Vorlique.Game.Clubs;

/// <summary>What a result adds to the player's share of her club's challenge in the week in which she won it.</summary>
public sealed class UncountedShare : UncountedResult
{
    public string challenge = "";
    public string club = "";
    public string command = "";
    public int amount;

    private DatabaseReference Progress => GuildsLoader.databaseChallengeReference.Child(challenge).Child(club);

    protected override async Task<DataSnapshot> ReadSum() => (await Progress.GetAsync()).Child(MultiplayerController.LocalUserUID);

    protected override Task AddTo(DataSnapshot sum) => Progress.Child(MultiplayerController.LocalUserUID).Child(command).SetAsync(amount);
}
