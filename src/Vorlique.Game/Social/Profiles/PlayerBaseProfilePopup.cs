/*
 * Shows another player's profile on a card that derived popups extend with their own nodes.
 * BuildProfile must come first, since it creates the controls and stores them in the fields; Setup
 * then writes the profile into them, and ShowOnline may later switch between the online dot and
 * the last visit. The profile kept in FocusedBasePlayerProfile lets ShowOnline bring the last
 * visit back without another read.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Social;

/// <summary>The face of every popup that shows another player: her icon, name, friends, level, club and last visit.</summary>
public abstract class PlayerBaseProfilePopup : Popup
{
    /// <summary>
    /// BuildCard and BuildPortrait assign these controls, not a constructor, so they are null until
    /// BuildProfile has run.
    /// </summary>
    private Image playerIconImage = null!;
    private Node premiumIndicator = null!;
    private Label playerUsernameText = null!;
    private FriendCountTag friendsTag = null!;
    private Label levelTagText = null!;
    private Label lastOnlineText = null!;
    private Label guildText = null!;
    private PlayerOnlineIndicator playerOnlineStatusIndicator = null!;

    /// <summary>
    /// Holds an empty profile until Setup runs, so that early readers don't meet a null.
    /// </summary>
    public BasePlayerProfile FocusedBasePlayerProfile { get; private set; } = new();

    public void Setup(BasePlayerProfile baseProfile)
    {
        FocusedBasePlayerProfile = baseProfile;
        var (face, club) = (baseProfile.barebones, baseProfile.guildName);
        SetupLastOnlineText(baseProfile.lastSave);
        // Only the label gets the default name; the profile itself keeps its empty one.
        playerUsernameText.Text = face.username == "" ? BarebonesPlayerProfile.DefaultUsername : face.username;
        playerIconImage.Picture = PlayerIcon.AllIcons.GetSpriteByID(face.iconID);
        friendsTag.Show(baseProfile.friendCount);
        levelTagText.Text = Invariant($"level <b>{baseProfile.level}</b>");
        guildText.Text = string.IsNullOrEmpty(club) ? "Not in a Club" : $"Member of {PlayerText.Bold(club)}";
        premiumIndicator.Active = baseProfile.premium;
    }

    public void SetupLastOnlineText(long lastSaveMilliseconds)
    {
        // 0 stands for no visit to show and hides the line, which ShowOnline uses for a player who
        // is online.
        lastOnlineText.Node.Active = lastSaveMilliseconds != 0;
        // Counts whole spans of 24 hours, not calendar days: 23 hours give 0 and read as today, 30
        // hours give 1 and read as yesterday, 50 hours give 2 days ago. A save time ahead of the
        // server's clock gives 0 or less and also reads as today.
        lastOnlineText.Text = ((MultiplayerController.ServerTime - lastSaveMilliseconds) / TimeSpan.MillisecondsPerDay) switch
        {
            <= 0 => "Last online: today",
            1 => "Last online: yesterday",
            var days => Invariant($"Last online: {days} days ago"),
        };
    }

    /// <summary>The dialog, with this popup on it: the player's card, then whatever a derived popup adds.</summary>
    protected Node BuildProfile(params IEnumerable<Node?> below) => Kit.Dialog(this, [BuildCard(), .. below, Kit.CornerClose(Close)]);

    /// <summary>
    /// Makes the controls without any player's data; Setup fills them, so the same card can be set
    /// up again with another profile.
    /// </summary>
    private Node BuildCard() => Kit.Column(
            16,
            BuildPortrait(),
            Kit.PlayerName(Theme.Title).Bind(out playerUsernameText),
            Kit.Row(
                16,
                Kit.Badge("", Theme.PaleGold, Theme.DeepGold).Restyled(Theme.Small).Bind(out levelTagText),
                FriendCountTag.Build().Bind(out friendsTag)),
            Kit.Row(12, Kit.Icon(Icons.Club, 44, Theme.DeepLilac), Kit.Paragraph().AtMostLines(2).Bind(out guildText)),
            Kit.Caption().Bind(out lastOnlineText))
        .Padded(new Insets(32, 40, 32, 40))
        .Filled(Theme.PaleLilac, 40)
        .Graded(Theme.White)
        .Shadowed();

    /// <summary>
    /// The crown and the online dot are laid over the portrait's corners. Setup switches the crown
    /// by the premium flag, while the dot changes only through ShowOnline.
    /// </summary>
    private Node BuildPortrait() => Kit.Layers(
            Kit.Portrait(288).Bind(out playerIconImage),
            Kit.Emblem(Icons.Crown, 88, Theme.Ink, Theme.Gold).Bordered(Theme.White, 6).At(Anchor.TopRight).As(out premiumIndicator),
            PlayerOnlineIndicator.Build(out playerOnlineStatusIndicator, 64).At(Anchor.BottomRight, -16, 16))
        .Square(312)
        .Filled(Theme.White, Box.Round)
        .Shadowed();

    /// <summary>Shows the green dot in place of her last visit, or the other way round. A popup that is gone ignores it.</summary>
    protected void ShowOnline(bool online)
    {
        if (this.Exists())
        {
            playerOnlineStatusIndicator.SetOnlineStatus(online);
            // Going offline shows the save time from the profile as it was handed to Setup, with
            // the days counted anew from the present server time.
            SetupLastOnlineText(online ? 0 : FocusedBasePlayerProfile.lastSave);
        }
    }
}
