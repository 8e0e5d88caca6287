/*
 * Walks the errand in the queue, one attempt a turn, and supplies the building blocks of which
 * errands are made. WalkOn tries the first leg: once done it leaves the queue, and until then it
 * is tried again on later turns. When its patience runs out, an optional leg is passed over and a
 * required one ends the errand. Attempts choose their taps from the targets of the current glance.
 * The count of misses is shared with Search, which grows bolder as it rises.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;

namespace Vorlique.Tools;

// How an errand is walked: one attempt a turn, so that mishaps, stray taps and the others' doings fall in between.
internal sealed partial class Monkey
{
    private const double Reaction = 0.7;

    /// <summary>
    /// Empty when no errand is under way. WalkOn peeks without a check, so it may be called only
    /// while a leg is waiting.
    /// </summary>
    private Queue<Leg> errand = [];
    private int misses;
    /// <summary>
    /// Set by DressAndEnter once the game reports a friend's duel, and kept through dressing up and
    /// the level rewards. WalkOn clears it in other scenes.
    /// </summary>
    private bool isDressingForAFriend;

    private Leg Home => new(ReturnToTheMap, Patience: 40);

    private Leg Dress => new(() => DressAndEnter(), Patience: 30);

    private Leg DressForAFriend => new(() => DressAndEnter(forAFriend: true), Patience: 30);

    private Leg DressOnASlowLine => new(() => DressAndEnter(beforeSubmitting: HaveASlowLine), Patience: 30);

    private Leg DressOnADeadLine => new(() => DressAndEnter(beforeSubmitting: SwitchConnection), Patience: 30);

    private Leg Through => new(GetThroughPopups, Patience: 30);

    private void WalkOn()
    {
        isDressingForAFriend &= glance.Scene is SceneNames.DRESSUP_SCENE_NAME or SceneNames.LEVEL_REWARDS_SCENE_NAME;
        if (Chance(0.05) && TakeADetour())
        {
            return;
        }

        var leg = errand.Peek();
        // Misses rise only when the attempt fails. A Maybe leaves the queue at its third miss,
        // while a Press at its ninth falls to the branch below and takes the whole errand with it.
        if (leg.Attempt() || (++misses >= leg.Patience && leg.IsOptional))
        {
            errand.Dequeue();
            misses = 0;
        }
        else if (misses >= leg.Patience)
        {
            Diary.Did("give up the errand");
            errand.Clear();
            misses = 0;
        }
    }

    /// <summary>Taps a control whose <see cref="Target.Name"/> contains one of the texts.</summary>
    private Leg Press(params string[] texts) => new(() => TapAny(texts) || Search(texts), Patience: 9);

    private Leg Maybe(params string[] texts) => Press(texts) with { Patience = 3, IsOptional = true };

    private Leg Once(params string[] texts) => Maybe(texts) with { Patience = 1 };

    /// <summary>
    /// Types only once a text field has the focus. Until then Search gets no text, so it merely
    /// waits, or at the fourth attempt tries to clear a popup.
    /// </summary>
    private Leg Write(string text) => new(() => glance.IsTyping ? Enter(text) : Search([]), Patience: 4);

    private bool Enter(string text)
    {
        Diary.Did($"write {text}");
        // Selecting all first lets the text replace what the field already holds.
        player.Press(Key.SelectAll);
        player.Say(text);
        player.Wait(Reaction);
        return true;
    }

    /// <summary>
    /// Reports success whatever the act achieved, so the default patience of 1 is enough.
    /// </summary>
    private Leg Then(string step, Action act) => new(() =>
    {
        Diary.Did(step);
        act();
        return true;
    });

    private bool TapAny(params string[] texts) => TapAny(target => texts.Any(target.Name.Contains));

    /// <summary>
    /// Draws one among all fitting targets, so the order of the texts gives no precedence. Callers
    /// that need an order chain several calls with ||.
    /// </summary>
    private bool TapAny(Predicate<Target> fits)
    {
        if (Array.FindAll(glance.Targets, fits) is not [_, ..] fitting)
        {
            return false;
        }

        Tap(Pick(fitting), Reaction);
        return true;
    }

    /// <summary>Waits and scrolls at first, and then takes whatever is in the way for a popup to be got rid of. Always false.</summary>
    private bool Search(string[] texts)
    {
        // Misses are 0 to 2 in a leg's first three attempts, so she only waits and scrolls. From
        // the fourth, with a popup open, she taps Close or a target whose Pull is above 1. A Maybe
        // ends after three and so does not get that far.
        if (misses < 3 || glance.Popups is [] || !(TapAny("#Close") || TapAny(target => target.Pull > 1)))
        {
            Diary.Did($"look for {string.Join(" or ", texts)}");
            // Scrolls towards the first text alone. With no texts the condition holds at once.
            player.World.RunUntil(() => texts is not [var sought, ..] || player.Get(() => Hand.ScrollTowards(sought)), Reaction);
            player.Wait(Reaction);
        }

        return false;
    }

    private bool ReturnToTheMap()
    {
        if (glance is { Scene: SceneNames.COMPETITIONMAP_SCENE_NAME, Popups: [] } && glance.Targets.Any(target => target.Kind == "Level"))
        {
            return true;
        }

        // In seven turns of ten she takes the first way out found in this order. Otherwise, or
        // where there is none, ChooseTarget decides, so an exit that leads nowhere need not use up
        // all the patience.
        var left = Chance(0.7) && (TapAny("#Leave \"") || TapAny("#Close", "#ContextualMenu") || TapAny(target => target.LeadsOut));
        if (!left)
        {
            Tap(ChooseTarget(), Reaction);
        }

        return false;
    }

    /// <summary>Spares her the flight to the city where the monkeys meet, and the earning of what she will spend there.</summary>
    private void GoToTheFirstCity()
    {
        // Only the shortfall is given: a balance of 1200 gets 1800, and one of 3000 or more gets
        // 0.
        player.Do(() => Ledger.Give(CoinsSystem.Wallet, Math.Max(0, 3000 - CoinsSystem.Wallet.Balance)));
        player.Do(() => Ledger.Give(CherriesSystem.Wallet, Math.Max(0, 10 - CherriesSystem.Wallet.Balance)));
        GoTo(player.Get(() => CityObjectList.All.First().Name));
    }

    private void GoFarAway()
    {
        if (player.Get(FarthestCity) is { } city)
        {
            GoTo(city);
        }
    }

    private void GoTo(string city)
    {
        // During a trip a day is skipped and she is not placed in the city. Otherwise she is moved
        // only with a settled save and no transition running.
        if (player.Get(() => TravelController.InTransit))
        {
            player.Skip(TimeSpan.FromDays(1));
        }
        else if (player.Get(() => Glance.IsSettled() && !Transition.IsBusy))
        {
            player.Do(Witness.ForgetTheMap);
            player.StandIn(city);
        }
    }

    private void LookAt(string city)
    {
        player.Do(Witness.ForgetTheMap);
        player.LookAt(city);
    }

    /// <summary>Far enough for her votes to count before she lands. Null during a trip, or where no other city is open.</summary>
    private static string? FarthestCity() => CityObject.CurrentlyAt is not { } here ? null : CityObjectList.All
        .Where(city => !city.Locked && city != here)
        .MaxBy(city => Vector2.Distance(city.Position, here.Position))?.Name;

    /// <summary>Taps on through whatever has opened.</summary>
    private bool GetThroughPopups()
    {
        if (glance.Popups is not [])
        {
            // Any target at all will do when none has a Pull above 1, and Search comes last.
            _ = TapAny(target => target.Pull > 1) || TapAny(_ => true) || Search([]);
        }

        return glance.Popups is [];
    }

    /// <summary>
    /// A turn of voting returns false and so counts as a miss, which makes the leg's patience of 40
    /// the limit on the turns spent here. A restart, drawn at 0.03 a turn, ends the leg as done.
    /// </summary>
    private bool VoteToTheEnd()
    {
        if (glance.Popups.Contains("AfterVotingPopup"))
        {
            return true;
        }

        if (Chance(0.03))
        {
            Restart();
            return true;
        }

        if (!TapAny("#LeftLook", "#RightLook", "Let's vote", "Keep voting"))
        {
            Search([]);
        }

        player.Wait(Reaction);
        return false;
    }

    private bool OpenADuel() => OpenFromTheList("#CompetitionPlayerChallengeNotificationTracker");

    private bool OpenAResult() => OpenFromTheList("#CompetitionNotificationTracker");

    private bool OpenEnvelopes()
    {
        var isDone = TapAny("Pick another");
        if (!isDone && !TapAny("#Envelope"))
        {
            player.Wait(Reaction);
        }

        return isDone;
    }

    private bool OpenAnOffer()
    {
        const string Offer = "Special offer - Win ";
        if (Array.Find(glance.Targets, target => target.Name.Contains(Offer)) is not { } notice)
        {
            TapAny("#Notifications");
            return false;
        }

        Tap(notice, pause: 2);
        // The split keeps what follows the phrase and TrimEnd drops the closing quote, so an offer
        // to win a Red Hat is checked as Red Hat.
        watchdog.CheckOffer(notice.Name.Split(Offer)[1].TrimEnd('"'));
        return true;
    }

    /// <summary>
    /// Where the row is missing the list is opened instead, and the row is sought again at the next
    /// attempt.
    /// </summary>
    private bool OpenFromTheList(string row)
    {
        if (TapAny(row))
        {
            return true;
        }

        TapAny("#Notifications");
        return false;
    }

    private void HaveASlowLine()
    {
        Diary.Did("have a slow line");
        player.SetLag(5);
    }

    private bool DressAndEnter(bool forAFriend = false, Action? beforeSubmitting = null)
    {
        // The map comes once the challenge is sent, be it by a stray tap.
        isDressingForAFriend = forAFriend && glance.Scene != SceneNames.COMPETITIONMAP_SCENE_NAME
            && (isDressingForAFriend || player.Get(() => CompetitionEnterManager.FriendDuel is not null));
        if (glance.Targets.Any(target => target.Name.Contains("#Submit")))
        {
            watchdog.CheckOpponent(isDressingForAFriend);
            // The line must already be slow or dead when the entry is sent, so this comes before
            // the tap.
            beforeSubmitting?.Invoke();
            return TapAny("#Submit");
        }

        // The first of these to find a target ends the chain, so wanted items and requirements are
        // seen to before she buys or enters.
        _ = TapAny(target => target.Pull == Target.PullOfAWantedItem)
            || TapAny(target => target.Name.Contains("Requirement ") && target.Pull > 1)
            || TapAny("#Buy all", "#Enter", "#Dress up")
            || Search([]);
        return false;
    }

    /// <param name="Attempt">Tells whether the leg is done.</param>
    /// <param name="Patience">The attempts after which the errand is given up, or goes on without an optional leg.</param>
    private sealed record Leg(Func<bool> Attempt, int Patience = 1, bool IsOptional = false);
}
