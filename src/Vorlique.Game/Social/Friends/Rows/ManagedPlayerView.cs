using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

/// <summary>A row of the friends popup.</summary>
/// <param name="onDone">Told when the row's action has succeeded, so that the row has no more use.</param>
public abstract class ManagedPlayerView(FriendTabType tab, Action<ManagedPlayerView> onDone) : BasePlayerView
{
    public FriendTabType Tab => tab;

    public string UID => BarebonesPlayerProfile?.UID ?? "";

    public abstract Node Build();

    protected void Done() => onDone(this);

    /// <summary>Reads the player's profile afresh, behind the overlay, and goes on with it.</summary>
    /// <param name="action">What the player is told could not be done when the read fails.</param>
    protected void WithProfile(string action, Action<BasePlayerProfile> use)
    {
        if (!MultiplayerController.LoadingContent)
        {
            ReadAndUse(action, use).Forget();
        }
    }

    /// <summary>Makes a call behind the overlay; then the row is done, or the player is told why not.</summary>
    protected async Task Finish(string action, Func<Task<RequestStatus>> call)
    {
        var status = await MultiplayerController.WithOverlay(call);
        FriendAlerts.Explain(status, action);
        if (status == RequestStatus.Success)
        {
            Done();
        }
    }

    private async Task ReadAndUse(string action, Action<BasePlayerProfile> use)
    {
        var read = MultiplayerController.WithOverlay(() => PlayerProfiles.GetBasePlayerProfileAsync(UID));
        if (!await read.Succeeds())
        {
            FriendAlerts.CouldNot(action);
        }
        else if (await read is { } profile)
        {
            use(profile);
        }
        else
        {
            PlayerFriends.PurgeBarebonesProfilesFromServer(UID);
            AlertPopup.Show("Oops!", "This player no longer exists.");
        }
    }
}
