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
    public const int NameLimit = 20;

    private const int MinimumCharacters = 1;

    /// <summary>What she had written, on two lines, when she found that she has to earn the fee first.</summary>
    private static readonly SavedRecord<StringSaveData> Draft = new("ClubDraft");

    private TextField guildNameField = null!;
    private TextField guildDescriptionField = null!;
    private bool creating;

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

        return dialog;
    }

    public void TryCreatingGuild()
    {
        if (creating || !FinishedWriting())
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
            NotEnoughCurrencyPopup.Open(RewardType.Bucks);
        }
    }

    public void ClearInfo() => guildNameField.Text = guildDescriptionField.Text = "";

    /// <summary>A club that she had asked to join may take her in while the form is open.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!creating && !Closing && GuildsLoader.playerGuild is not null)
        {
            Close();
        }
    }

    private async Task CreateGuild()
    {
        var core = new GuildCore(guildDescriptionField.Text, MultiplayerController.LocalUserUID);
        creating = true;
        var created = await GuildsLoader.TryCreateGuildAsync(
            new Guild(guildNameField.Text) { guildCore = core }, ClubTable.Instance.CreateGuildCost);
        creating = false;
        if (created)
        {
            Draft.Change(draft => draft.value = "");
            this.OrNull()?.Close();
        }
    }
}
