/*
 * Offers each difficulty as a card and locks those for which the club has too few members. Setup
 * stores the club and draws the cards; a click goes through DifficultySelected, which checks the
 * member count again before it hands the choice to the club. UpdateVisuals can run at any time
 * while the popup is open, as the settings listener calls it when targets or cities change.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static Vorlique.Game.Clubs.Guild;

namespace Vorlique.Game.Clubs;

/// <summary>Where the moderator chooses how hard the running challenge is for her club.</summary>
public sealed class GuildChallengeDifficultySelectionPopup : Popup
{
    private Node offers = null!;
    /// <summary>
    /// Keeps the field non-null until Setup brings the real club.
    /// </summary>
    private Guild guild = new("");

    public static Node Build()
    {
        var popup = new GuildChallengeDifficultySelectionPopup();
        return Kit.Dialog(popup,
            Kit.Heading("This week's challenge"),
            Kit.Caption("You choose once. The harder, the fuller the chests!"),
            Kit.Column().As(out popup.offers),
            Kit.CornerClose(popup.Close)).With(new ClosesWithClub());
    }

    public void Setup(Guild club)
    {
        guild = club;
        UpdateVisuals();
    }

    public void UpdateVisuals()
    {
        // ToList takes a copy, since destroying a child can change the collection being walked.
        offers.Children.ToList().ForEach(offer => offer.Destroy());
        // Skip(1) drops notSelected, the lowest value, which is no choice to offer.
        offers.Holding([guild.BuildLastResult(), .. Enum.GetValues<ChallengeDifficulty>().Skip(1).Select(BuildOffer)]);
    }

    /// <summary>Members may have left since the offers were drawn.</summary>
    public void DifficultySelected(ChallengeDifficulty difficulty)
    {
        // The button shows the count from when it was drawn, so a refusal redraws the cards and
        // leaves the popup open.
        if (!IsOpenToTheClub(difficulty))
        {
            UpdateVisuals();
            return;
        }

        guild.ChallengeDifficultySelected(difficulty);
        GuildPopUpManager.instance?.UpdateChallengeInfo();
        Close();
    }

    /// <summary>
    /// A club of 12 may take easy and normal, but not hard, which needs 15; exactly 15 is enough.
    /// </summary>
    private bool IsOpenToTheClub(ChallengeDifficulty difficulty) => guild.members.Count >= difficulty.MembersNeeded();

    private Node BuildOffer(ChallengeDifficulty difficulty)
    {
        var isOpen = IsOpenToTheClub(difficulty);
        var button = Kit.MainButton(difficulty.Title(), () => DifficultySelected(difficulty), isOpen ? null : Icons.Lock)
            .Sized(300, Theme.ButtonHeight)
            .Bind(out Button choose);
        choose.Interactable = isOpen;
        var limit = FormattableString.Invariant($"Your club needs {difficulty.MembersNeeded()} members for this");
        return Kit.Card(
                Kit.Row(
                    Kit.Column(8,
                        difficulty.BuildStars(56).Justified(Align.Start),
                        difficulty.BuildTarget(Theme.Label, " per member").OneLine().AlignedLeft()).Flexible(),
                    button),
                difficulty.BuildCities(128),
                isOpen ? null : Kit.Text(limit, Theme.SmallStrong, Theme.DeepRose))
            .Filled(isOpen ? Theme.White : Theme.Line, Theme.CardRadius);
    }
}
