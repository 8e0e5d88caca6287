using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Social;

/// <summary>The face of every popup that shows another player: her icon, name, friends, level, club and last visit.</summary>
public abstract partial class PlayerBaseProfilePopup : Popup
{
    private Image playerIconImage = null!;
    private Node premiumIndicator = null!;
    private Label playerUsernameText = null!;
    private FriendCountTag friendsTag = null!;
    private Label levelTagText = null!;
    private Label lastOnlineText = null!;
    private Label guildText = null!;
    private PlayerOnlineIndicator playerOnlineStatusIndicator = null!;

    public BasePlayerProfile FocusedBasePlayerProfile { get; private set; } = new();

    public void Setup(BasePlayerProfile baseProfile)
    {
        FocusedBasePlayerProfile = baseProfile;
        var (face, club) = (baseProfile.barebones, baseProfile.guildName);
        SetupLastOnlineText(baseProfile.lastSave);
        playerUsernameText.Text = face.username == "" ? BarebonesPlayerProfile.DefaultUsername : face.username;
        playerIconImage.Picture = PlayerIcon.AllIcons.GetSpriteByID(face.iconID);
        friendsTag.Show(baseProfile.friendCount);
        levelTagText.Text = Invariant($"level <b>{baseProfile.level}</b>");
        guildText.Text = string.IsNullOrEmpty(club) ? "Not in a Club" : $"Member of {PlayerText.Bold(club)}";
        premiumIndicator.Active = baseProfile.premium;
    }

    public void SetupLastOnlineText(long lastSaveMilliseconds)
    {
        lastOnlineText.Node.Active = lastSaveMilliseconds != 0;
        lastOnlineText.Text = ((MultiplayerController.ServerTime - lastSaveMilliseconds) / TimeSpan.MillisecondsPerDay) switch
        {
            <= 0 => "Last online: today",
            1 => "Last online: yesterday",
            var days => Invariant($"Last online: {days} days ago"),
        };
    }

    /// <summary>Shows the green dot in place of her last visit, or the other way round. A popup that is gone ignores it.</summary>
    protected void ShowOnline(bool online)
    {
        if (this.Exists())
        {
            playerOnlineStatusIndicator.SetOnlineStatus(online);
            SetupLastOnlineText(online ? 0 : FocusedBasePlayerProfile.lastSave);
        }
    }
}
