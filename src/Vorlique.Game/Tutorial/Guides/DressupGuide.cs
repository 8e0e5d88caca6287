/*
 * Works out the dressup hints afresh from the scene and the current look whenever Cues is
 * enumerated. Steps takes the most pressing matter first: an open cart, then the first unmet
 * requirement, then a piece that the look lacks, and at last the Enter button. Pieces to point at
 * come mainly from Suggestions, which ranks the scripted look and her own clothes. A step may
 * yield several cues, the more specific ones first.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tutorial;

/// <summary>Leads from a competition's requirements to a whole look that suits it, through the cart and into the competition.</summary>
public sealed partial class DressupGuide : TutorialGuide
{
    /// <summary>
    /// Fixed when the guide is created. Without an active tutorial or a competition it is empty,
    /// and Suggestions then draws on her own clothes alone.
    /// </summary>
    private readonly List<ClothingObject> suggestedLook = TutorialState.IsTutorialActive() && CompetitionObject.Current is { } competition
        ? TutorialContent.LookFor(competition.Id)
        : [];

    /// <summary>
    /// In Suggestions a piece scores one point for such a color and one for being loved by the
    /// judges, so a piece with both comes before a piece with one. The sort is stable: on equal
    /// scores the suggested look stays ahead of her own clothes.
    /// </summary>
    private readonly List<Filter> bestColors = [.. CompetitionObject.Current?.JuryLikes.Intersect(ClothingObjectFilterHelper.ColorFilterList) ?? []];

    /// <summary>
    /// The piece or tab that the picker was last moved to. Once compares it by reference, so the
    /// picker moves a single time per step, and null makes the step begin again.
    /// </summary>
    private object? lastStep;

    /// <summary>What the judges love, and in their colors, comes first: of the suggested look, and then of her own clothes.</summary>
    private IEnumerable<ClothingObject> Suggestions => suggestedLook.Where(item => item.IsOwned() || IsWorthSuggesting(item))
        .Concat(Catalogue.Clothes.Where(item => item.IsOwned() && item.HasFilter(Filter.ExclusiveJudgesLove)))
        .OrderByDescending(item => (item.HasFilter(Filter.ExclusiveJudgesLove) ? 1 : 0) + (item.HasAtLeastOneFilter(bestColors) ? 1 : 0));

    /// <summary>Over the open filters there is room for the finger alone.</summary>
    protected override IEnumerable<Cue> Cues(Node scene) => scene.Find<ClothingFilterMenuController>() is { IsOpen: true }
        ? Steps(scene).Select(cue => cue with { Text = "" })
        : Steps(scene);

    /// <summary>
    /// Only a clothing tile gets the pulser; other targets pass without effect.
    /// </summary>
    protected override void OnShown(Cue cue) => cue.Target?.Get<ClothingContentButton>()?.AddTutorialPulser();

    private IEnumerable<Cue> Steps(Node scene)
    {
        if (LoadoutObject.Current is not { } look)
        {
            return [];
        }

        // Comes before the requirements, so nothing is said about the clothes while the cart is
        // open.
        if (scene.Find<ShoppingCartMenuController>() is { IsOpen: true } cart)
        {
            return [InCart(cart)];
        }

        var enter = scene.Find<ProceedToEnterCompetition>()?.Node;
        if (scene.Find<DressupRequirements>()?.Lines.FirstOrDefault(line => !line.IsMet) is { } unmet)
        {
            return Towards(unmet, scene).Select(cue => AbovePickers(cue, enter?.Parent));
        }

        var praise = look.IsFullyOwned() ? "Ready to shine?" : "All set!";
        var onward = new Cue($"{praise} Tap <b>Enter</b>.", enter) { Around = enter?.Parent, FromLeft = true };
        // The pattern matches only if Lacking returns a value. Enter is still appended then, as
        // the last cue, so a missing piece never bars the way into the competition.
        return Lacking(look.Loadout) is var (piece, text)
            ? Towards(piece, text, scene).Select(cue => AbovePickers(cue, enter?.Parent)).Append(onward)
            : [onward];
    }

    /// <summary>The pickers are controls from edge to edge, so what is said of them stands above, beside the cart and Enter.</summary>
    private static Cue AbovePickers(Cue cue, Node? actions) =>
        cue.Target?.FindAbove<BottomPanelScroller>() is { } pickers ? cue with { Around = pickers.Switches, LeftOf = actions } : cue;

    /// <summary>
    /// The currency check has to come first, because a price may be tied to something that has no
    /// wallet.
    /// </summary>
    private static bool IsAffordable(IBuyable piece) =>
        piece.Price.ContentLock.IsCurrency() && Wallet.Of(piece.Price.ContentLock)!.Balance >= piece.PriceNow();

    /// <summary>
    /// Counts what the look already costs: with 500 coins and 300 in the cart, a piece for 200
    /// passes and one for 250 does not.
    /// </summary>
    private static bool IsWorthSuggesting(ClothingObject item) =>
        IsSoldForCoins(item) && item.PriceNow() <= CoinsSystem.Wallet.Balance - CoinsInCart();

    private static bool IsSoldForCoins(ClothingObject item) => !item.IsOwned() && item.Price.ContentLock == ContentLockType.Coins;

    /// <summary>
    /// Tests the piece by itself, in a look of nothing else, so what she wears now has no
    /// influence.
    /// </summary>
    private static bool Meets(ClothingObject item, RequirementsHolder requirement) =>
        RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item]));

    /// <summary>
    /// Steps returns early when there is no current look, which the unchecked access relies on.
    /// </summary>
    private static int CoinsInCart() => LoadoutObject.Current!.Loadout.Clothes.Where(IsSoldForCoins).Sum(item => item.PriceNow());

    private static Cue InCart(ShoppingCartMenuController cart)
    {
        if (cart.CanBuyAll)
        {
            var buyAll = MainButtonOf(cart);
            return new Cue("Trying on is free. What you\nbuy is <b>yours to keep</b>.", buyAll) { Around = buyAll?.Parent };
        }

        var rows = cart.Node.FindAll<ShoppingCartItem>();
        // False sorts before true, so a piece she can't afford at all comes first, even at 300
        // beside an affordable one at 900. If each is affordable but not all together, the dearest
        // is named.
        var dearest = rows.OrderBy(row => IsAffordable(row.Buyable)).ThenByDescending(row => row.Buyable.PriceNow()).FirstOrDefault();
        return new Cue("This one has to wait.\nPut it back for now.", dearest?.RemoveButton) { Below = true, Around = dearest?.Node };
    }

    // The suggested piece or another that she can pay for, or else her own: each scripted competition can be entered in free clothes.
    private IEnumerable<Cue> Towards(RequirementItemUI unmet, Node scene)
    {
        // Until the picker shows clothes for this requirement, the hint leads to the requirement's
        // line and not to a tile.
        if (!unmet.IsShownByPicker)
        {
            var text = unmet.Node.SiblingIndex == 0 ? "Here's the <b>dress code</b>.\nTap it to see what fits." : "Lovely! Now this one.";
            yield return new Cue(text, unmet.Node) { Below = true, Around = unmet.Node.Parent };
            yield return new Cue("Tap here to see the dress code.", scene.Find<DressupRequirements>()?.Toggle) { Below = true };
            yield break;
        }

        // The piece must meet this requirement alone. AtTile also scrolls the picker to it when
        // the step begins.
        if (Suggestions.FirstOrDefault(item => Meets(item, unmet.RequirementsHolder)) is { } piece)
        {
            yield return AtTile(piece, "Try on any you like.\nVoters love what <b>suits the day</b>!", scene);
        }

        // Her own first, and then the upper row, where the hand hides least.
        foreach (var tile in scene.FindAll<ClothingContentButton>()
            .Where(tile => !tile.ClothingObject.IsEmpty && (tile.ClothingObject.IsOwned() || IsWorthSuggesting(tile.ClothingObject)))
            .OrderByDescending(tile => tile.ClothingObject.IsOwned())
            .ThenBy(tile => (-tile.Node.Y, tile.Node.X)))
        {
            var text = tile.ClothingObject.IsOwned() ? "This one is already yours. Try it on!" : "Try on any you like. This one?";
            yield return new Cue(text, tile.Node);
        }

        // Yielded last and without a finger, for when no tile above can be pointed at.
        yield return new Cue("Scroll along, and tap one to try it on.", scene.Find<ClothesPicker>()?.Node) { IsRemark = true };
    }
}
