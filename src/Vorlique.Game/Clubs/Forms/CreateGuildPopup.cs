using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>Founds a club, for a fee that comes back if its name is taken.</summary>
public sealed class CreateGuildPopup : GuildTextPopup
{
    public const int NameLimit = Limits.ClubNameLength;

    private const int MinimumCharacters = 1;

    /// <summary>What she had written, on two lines, when she found that she has to earn the fee first.</summary>
    private static readonly SavedRecord<StringSaveData> Draft = new("ClubDraft");

    private TextField guildNameField = null!;
    private TextField guildDescriptionField = null!;

    public static Node Build()
    {
        var popup = new CreateGuildPopup();
        var cost = ClubTable.Instance.CreateGuildCost.ToString(CultureInfo.InvariantCulture);
        var price = Kit.Amount(Icons.Buck, cost, Theme.Subheading, Theme.White);
        var dialog = popup.BuildDialog(
            Icons.Club,
            "Create a club",
            "You will be its moderator. Choose the name well: it cannot be changed.",
            Kit.Column(
                popup.BuildField("Name", AllowedCharacters.ClubName, MinimumCharacters, NameLimit, out popup.guildNameField),
                popup.BuildField(
                    "Description", AllowedCharacters.Chat, MinimumCharacters, DescriptionLimit, out popup.guildDescriptionField)),
            Kit.Button(ButtonKind.Main, popup.TryCreatingGuild, Kit.Subheading("Create").Tinted(Theme.White), price).Named("Create"));
        if (Draft.Data.value.Split('\n') is [var name, var description])
        {
            (popup.guildNameField.Text, popup.guildDescriptionField.Text) = (name, description);
        }

        return dialog.With(new ClosesWithClub());
    }

    public void TryCreatingGuild()
    {
        if (MultiplayerController.LoadingContent || !FinishedWriting())
        {
            return;
        }

        if (BucksSystem.Wallet.Balance >= ClubTable.Instance.CreateGuildCost)
        {
            if (MultiplayerController.RequireOnline())
            {
                CreateGuild().Forget();
            }
        }
        else
        {
            Draft.Change(draft => draft.value = $"{guildNameField.Text}\n{guildDescriptionField.Text}");
            Close();
            NotEnoughCurrencyPopup.Open(RewardType.Bucks, ClubTable.Instance.CreateGuildCost - BucksSystem.Wallet.Balance);
        }
    }

    public void ClearInfo() => guildNameField.Text = guildDescriptionField.Text = "";

    private async Task CreateGuild()
    {
        var core = new GuildCore(guildDescriptionField.Text, MultiplayerController.LocalUserUID);
        var created = await GuildsLoader.TryCreateGuildAsync(
            new Guild(guildNameField.Text) { guildCore = core }, ClubTable.Instance.CreateGuildCost);
        if (created)
        {
            Draft.Change(draft => draft.value = "");
            this.OrNull()?.Close();
        }
    }
}
