using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>Sends a request to join a club, with a message if the player likes.</summary>
public sealed class JoinGuildPopup : GuildTextPopup
{
    private TextField messageInputField = null!;
    private Guild guild = null!;

    protected override string LinkVerb => "contains";

    public static Node Build()
    {
        var popup = new JoinGuildPopup();
        return popup.BuildDialog(
            Icons.AddFriend,
            "Join this club",
            SocialLock.IsAlone ? "Its members will answer in a moment." : "Say hello, if you like. Other players can read what you write.",
            popup.BuildField("Message", AllowedCharacters.Chat, minimumCharacters: 0, Limits.ClubRequestLength, out popup.messageInputField)
                .Set(field => field.Active = !SocialLock.IsAlone),
            Kit.MainButton("Send request", popup.TryJoinGuild, Icons.Send)).With(new ClosesWithClub());
    }

    public void Setup(Guild club) => guild = club;

    public void TryJoinGuild()
    {
        if (FinishedWriting())
        {
            GuildPopUpManager.instance?.RequestSent();
            CloseAfter(MultiplayerController.WithOverlay(() => guild.AddMemberRequest(messageInputField.Text))).Forget();
        }
    }
}
