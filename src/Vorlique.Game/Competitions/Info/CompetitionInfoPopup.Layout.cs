using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionInfoPopup
{
    private const float Width = 968;

    /// <summary>The card as a dialog of its own.</summary>
    public static Node BuildStandAlone()
    {
        var card = new CompetitionInfoPopup();
        return Kit.Overlay(card, BuildColumn(card, canEnter: true, card.Close).AsPaperPanel(Width));
    }

    /// <summary>The card as a panel of the map.</summary>
    /// <param name="canEnter">False for a city where the player is not: the card then says how she gets there.</param>
    public static Node Build(out CompetitionInfoPopup card, bool canEnter, Action onClose)
    {
        card = new CompetitionInfoPopup();
        return BuildColumn(card, canEnter, onClose).AsMapPanel(Width).With(card);
    }

    private static Node BuildColumn(CompetitionInfoPopup card, bool canEnter, Action onClose)
    {
        var banner = Kit.Layers(
            Kit.Art(null, Fit.Cover, Theme.CardRadius).Fill().Bind(out Image picture),
            Kit.Row(16,
                    Fact(Kit.Amount(Icons.Clock).Tinted(Theme.DeepLilac).Bind(out card.competitionDurationText)),
                    Fact(Kit.Amount(Icons.Cherry).Bind(out card.competitionEntranceFeeText)))
                .FitContent()
                .At(Anchor.TopLeft, 16, -16),
            Kit.CloseButton(onClose).At(Anchor.TopRight, -16, -16));
        picture.Focus = new Vector2(0.5f, 0.25f);
        var wayThere = Kit.Amount(Icons.Plane, color: Theme.DeepLilac).Tinted(Theme.DeepLilac).Sized(height: 72).Bind(out card.wayThereText);
        var action = canEnter
            ? Kit.MainButton("Dress up", card.InvokeActionOnEnterCompetitionButtonClick, Icons.Hanger)
            : wayThere;
        return Kit.Column(16,
                banner.Sized(height: 416),
                Kit.Heading().OneLine().Bind(out Label name),
                Kit.Text("", Theme.Small, Theme.SoftInk).Bind(out Label description),
                Kit.Row(0).Padded(Insets.Symmetric(0, 16)).As(out card.rewardedItemGroup),
                Kit.Text("", Theme.SmallStrong, Theme.DeepRose).Bind(out card.remarkText),
                action)
            .Named("CompetitionCard")
            .With(
                new SetCompetitionData(name, description, picture) { InitializeWithCurrentCompetition = false },
                out card.competitionData);
    }

    /// <summary>A city's slot is wider, for its name.</summary>
    private static Node BuildSlot(CompetitionReward reward, out RewardedItem slot)
    {
        var node = RewardedItem.Build(out slot).Restyled(Theme.SmallStrong);
        slot.AmountText.Node.Parent!.Padded(Insets.Symmetric(12, 2));
        return node.Sized(reward.Type == RewardType.City ? 236 : 171, 184);
    }

    private static Node Fact(Node amount) => amount.Padded(Insets.Symmetric(20, 8)).Filled(Theme.White, Box.Round);
}
