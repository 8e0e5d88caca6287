using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The pill that says how many friends a player has. It hides when she has none.</summary>
public sealed class FriendCountTag : Component
{
    private Label text = null!;
    private bool own;

    /// <param name="own">Follows the local player's friends.</param>
    public static Node Build(bool own = false)
    {
        var tag = new FriendCountTag { own = own };
        return Kit.Badge("", Theme.Blush, Theme.DeepRose).Restyled(Theme.Small).Bind(out tag.text).With(tag);
    }

    public void Show(int count)
    {
        text.Text = FormattableString.Invariant($"<b>{count}</b> {(count == 1 ? "friend" : "friends")}");
        Node.Active = count != 0;
    }

    protected override void OnWake()
    {
        if (own)
        {
            this.ListenUntilDestroyed(EventManager.OnConfirmedFriendStatusChanged, (_, _) => Show(PlayerFriends.GetConfirmedFriendCount()));
            Show(PlayerFriends.GetConfirmedFriendCount());
        }
    }
}
