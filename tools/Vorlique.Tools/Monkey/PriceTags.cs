/*
 * Compares the texts and amounts on the screen with what the game's own rules give, and yields one
 * sentence for each contradiction. Differences looks in turn at the competition cards, the entry
 * popup, the streak message and the envelopes. IsTrue and FeeOf work out what a card ought to say.
 * Nothing is changed or thrown here; the caller decides what a difference means.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Holds what is promised or asked before a choice against what the choice will bring. Inside a game only.</summary>
internal static class PriceTags
{
    /// <summary>
    /// Runs lazily, so the caller must go through the results inside the game, not just call the
    /// method there.
    /// </summary>
    public static IEnumerable<string> Differences()
    {
        foreach (var card in Stage.FindAll<CompetitionInfoPopup>().Where(card => ScreenReader.IsVisible(card.Node)))
        {
            if (card.Competition is { } offered && !IsTrue(card, offered))
            {
                yield return $"The card of {offered.Name} says what is not so: {string.Join(" | ", TextsOn(card.Node))}.";
            }
        }

        // An alert over the popup ends what it asks for, as when a friend has gone.
        if (CompetitionObject.Current is { } entered
            && !BaseScene.Shows<AlertPopup>()
            && Stage.Find<CheckRequirementsPopup>() is { } popup
            && TextsOn(popup.Node).Contains("Entry fee")
            && !Ledger.QuotesOn(popup.Node).Contains(FeeOf(entered, CompetitionEnterManager.FriendDuel)))
        {
            yield return $"The popup asks for more than {entered.Name} will take: {string.Join(" | ", TextsOn(popup.Node))}.";
        }

        if (Dues.HasRepairedToday && ScreenReader.Shows("You missed a day!"))
        {
            yield return "She has repaired her streak today, and is told again that she missed a day.";
        }

        // An envelope drawn larger than its normal size, with its prize card not yet active, is
        // taken as the one she holds.
        var holdsOne = Stage.FindAll<EnvelopeView>().Any(envelope => envelope.Node.Scale.X > 1 && !envelope.PrizeCard.Active);
        if (holdsOne && !ScreenReader.Texts().Contains("Tap to open it!"))
        {
            yield return "She holds one envelope, and was given what is in another.";
        }
    }

    /// <summary>
    /// Gives one text for each label, so Contains on the result asks for a whole label and not for
    /// a part of one.
    /// </summary>
    private static IEnumerable<string> TextsOn(Node part) => ScreenReader.Labels(part).Select(ScreenReader.TextOf);

    /// <summary>
    /// Fee, currency rewards and duration must all be shown. With the doubling buff a reward of 50
    /// has to be quoted as 100. Where FeeOf gives 0, a 0 must be among the quotes as well. Rewards
    /// that are no currency are not compared.
    /// </summary>
    private static bool IsTrue(CompetitionInfoPopup card, CompetitionObject competition)
    {
        var quotes = Ledger.QuotesOn(card.Node);
        var share = PlayerBuffsSystem.BuffActive(BuffType.DoubleCompetitionRewards) ? 2 : 1;
        var withFriend = card.FriendDuel is not null;
        return quotes.Contains(FeeOf(competition, card.FriendDuel))
            && competition.RewardsOf(withFriend)
                .Where(reward => reward.Type.IsCurrency())
                .All(reward => quotes.Contains(share * reward.Amount))
            && TextsOn(card.Node).Contains(TimeFormatter.FormatMilliseconds(competition.DurationWithBuffOf(withFriend)));
    }

    /// <summary>In cherries. It is taken once, also when she has to try again.</summary>
    private static int FeeOf(CompetitionObject competition, IFriendEntry? duel) =>
        !competition.IsOwned() && duel is not { IsFree: true }
        && competition.PriceOf(withFriend: duel is not null) is { ContentLock: ContentLockType.Cherries } price
            ? price.Amount
            : 0;
}
