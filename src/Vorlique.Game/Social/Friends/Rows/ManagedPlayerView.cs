using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

/// <summary>A row of the friends popup.</summary>
/// <param name="onDone">Told when the row's action has succeeded, so that the row has no more use.</param>
public abstract class ManagedPlayerView(FriendTabType tab, Action<ManagedPlayerView> onDone) : BasePlayerView
{
    public FriendTabType Tab => tab;

    public string UID => BarebonesPlayerProfile?.UID ?? "";

    /// <summary>The profile is being read, and the row's buttons are ignored.</summary>
    protected bool Clicked { get; private set; }

    public abstract Node Build();

    protected void Done() => onDone(this);

    /// <summary>Reads the player's profile afresh, behind the overlay, and goes on with it.</summary>
    /// <param name="action">What the player is told could not be done when the read fails.</param>
    protected void WithProfile(string action, Action<BasePlayerProfile> use)
    {
        if (!Clicked)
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
        Clicked = true;
        try
        {
            if (await MultiplayerController.WithOverlay(() => PlayerProfiles.GetBasePlayerProfileAsync(UID)) is { } profile)
            {
                use(profile);
            }
            else
            {
                PlayerFriends.PurgeBarebonesProfilesFromServer(UID);
                AlertPopup.Show("Oops!", "This player no longer exists.");
            }
        }
        catch (Exception error) when (error.IsRemote())
        {
            FriendAlerts.CouldNot(action);
        }
        finally
        {
            Clicked = false;
        }
    }
}
