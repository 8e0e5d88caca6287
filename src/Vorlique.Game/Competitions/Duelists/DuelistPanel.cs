using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The tag over one side of the player's own duel: whose side it is, and her name.</summary>
public abstract class DuelistPanel : SimpleMavetteUIController
{
    private const float Width = 296;

    private Label opponentText = null!;

    public override void SetActive(bool value)
    {
        base.SetActive(value);
        opponentText.Enabled = value;
    }

    /// <param name="extras">Hang on the tag, placed by their own anchors.</param>
    protected Node BuildTag(bool isLocal, params IEnumerable<Node?> extras) => Kit.Column(
            0,
            Kit.Text(isLocal ? "You" : "Opponent", Theme.SmallStrong, isLocal ? Theme.DeepRose : Theme.DeepLilac).Bind(out opponentText),
            Kit.PlayerName(Theme.Strong).Bind<Label>(out nameText))
        .Holding(extras)
        .Named("NameTag")
        .Padded(Insets.Symmetric(16, 8))
        .Sized(Width)
        .FitHeight()
        .Filled(Theme.White, Theme.CardRadius)
        .Shadowed()
        .With(this);
}
