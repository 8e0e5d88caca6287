using System.Globalization;
using System.Text.RegularExpressions;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>
/// Every change of a wallet, inside a game. The screen is its voucher: a price stands there before it is taken, and a prize at the
/// latest soon after it was given.
/// </summary>
internal static partial class Ledger
{
    private const int GlancesToBeQuoted = 8;

    private static readonly Dictionary<Wallet, int> Balances = [];
    private static readonly List<Entry> Open = [];
    private static HashSet<int> lastQuotes = [];
    private static List<int> refunds = [];

    /// <summary>Challenges that came to nothing. A notice names each, but not its price.</summary>
    private static IEnumerable<int> Refunds => Outbox.All<TakenRefund>().Select(taken => taken.fee.amount).Concat(
        from refund in (FileDatabase.GetEntry(CompetitionPlayerChallenges.ID) as CompetitionPlayerChallengesSaveData)?.dueRefunds ?? []
        join competition in CompetitionObjectList.All on refund.competitionID equals competition.ServerID
        select refund.fee?.amount ?? competition.EntryPrice.Amount);

    public static void Begin()
    {
        // This comes before the wallets read what was loaded, which is no payment.
        FileDatabase.OnDataLoaded += Balances.Clear;
        foreach (var wallet in Wallet.All)
        {
            wallet.Updated.Subscribe(balance => Note(wallet, balance));
        }
    }

    /// <summary>Changes a balance by the monkey's own hand.</summary>
    public static void Give(Wallet wallet, int amount)
    {
        Balances[wallet] = wallet.Balance + amount;
        wallet.Add(amount);
    }

    /// <summary>The changes for which no screen has accounted.</summary>
    public static IEnumerable<string> Unquoted()
    {
        var quotes = QuotesOn(Stage.Root);
        Open.RemoveAll(entry => quotes.Contains(Math.Abs(entry.Change)) || lastQuotes.Contains(Math.Abs(entry.Change)));
        lastQuotes = Transition.IsBusy ? lastQuotes : quotes;
        refunds = [.. Refunds];
        Open.ForEach(entry => entry.Glances++);
        var late = Open.FindAll(entry => entry.Change < 0 || entry.Glances > GlancesToBeQuoted);
        Open.RemoveAll(late.Contains);
        return late.Select(entry => $"Nothing has told her why her {entry.Currency} changed by {entry.Change} in {entry.Place}.");
    }

    /// <summary>All numbers on a part of the screen, but for the balances themselves.</summary>
    public static HashSet<int> QuotesOn(Node part) =>
    [
        .. from label in ScreenReader.Labels(part)
           where label.Node.FindAbove<TopBar>() is null
           from number in Number().Matches(label.PlainText)
           select int.TryParse(number.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var amount) ? amount : 0,
    ];

    private static void Note(Wallet wallet, int balance)
    {
        var change = balance - Balances.GetValueOrDefault(wallet, balance);
        Balances[wallet] = balance;
        if (change > 0)
        {
            Dues.OnPrize();
        }

        // A refund comes as its notice is tapped, and what a newcomer has left uncollected with the next screen. Behind the loading screen one
        // save may take another's place, and a prize that is still being handed over as she is signed out goes to neither.
        var isLate = (change > 0 && (refunds.Remove(change) || (Transition.InTransition && TutorialState.IsTutorialActive())))
            || SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME)
            || !FileDatabase.Loaded;
        if (change != 0 && !isLate && !QuotesOn(Stage.Root).Contains(Math.Abs(change)))
        {
            Open.Add(new Entry(wallet.Currency, change, string.Join(" > ", [Scenes.ActiveName, .. ScreenReader.Popups()])));
        }
    }

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Number();

    private sealed record Entry(RewardType Currency, int Change, string Place)
    {
        public int Glances { get; set; }
    }
}
