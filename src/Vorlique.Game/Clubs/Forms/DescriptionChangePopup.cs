using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

public sealed class DescriptionChangePopup : GuildTextPopup
{
    private TextField descriptionField = null!;
    private Guild guild = null!;

    public static Node Build()
    {
        var popup = new DescriptionChangePopup();
        return popup.BuildDialog(
            Icons.Edit,
            "Describe your club",
            "Everyone who visits the club can read this.",
            popup.BuildField("Description", AllowedCharacters.Chat, minimumCharacters: 4, DescriptionLimit, out popup.descriptionField),
            Kit.MainButton("Save", popup.ChangeDescription)).With(new ClosesWithClub());
    }

    public void Setup(Guild club) => (guild, descriptionField.Text) = (club, club.guildCore.description);

    public void ChangeDescription()
    {
        if (FinishedWriting())
        {
            CloseAfter(GuildsLoader.ChangeDescription(guild, descriptionField.Text)).Forget();
        }
    }
}
