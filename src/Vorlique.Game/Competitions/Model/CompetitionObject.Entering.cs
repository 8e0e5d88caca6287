using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionObject
{
    /// <summary>
    /// Takes the player to dress for this competition, against a random opponent unless a friend is given. If there is something in the
    /// way of a duel with her, the player is told that instead.
    /// </summary>
    public void BeginEnteringCompetition(IFriendEntry? friendDuel = null)
    {
        if (Transition.IsBusy)
        {
            return;
        }

        if (friendDuel?.ObstacleIn(this) is { } obstacle)
        {
            AlertPopup.Show("OOPS!", obstacle);
        }
        else
        {
            (Current, CompetitionEnterManager.FriendDuel) = (this, friendDuel);
            Catalogue.PlayerLook.StartFor(Id, Backgrounds.FirstOrDefault(place => place.IsOwned()));
            var hasModel = TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.CustomizationFinished);
            Transition.LoadScene(hasModel ? SceneNames.DRESSUP_SCENE_NAME : SceneNames.TUTORIAL_SCENE_NAME);
        }
    }

    /// <summary>Takes the price, unless an earlier attempt has paid it and then failed to enter.</summary>
    public void PayForCompetition(Action<bool> callback, bool withFriend = false)
    {
        var price = PriceOf(withFriend);

        void Settle(bool paid)
        {
            if (paid)
            {
                KeepFee(new EntryFee(price));
            }

            callback(paid);
        }

        if (IsOwned())
        {
            callback(true);
        }
        else if (price.ContentLock == ContentLockType.Free)
        {
            Settle(true);
        }
        else if (price.ContentLock == ContentLockType.Ads)
        {
            PayByAd(Settle);
        }
        else if (Wallet.Of(price.ContentLock) is { } wallet)
        {
            Settle(wallet.TryPay(price.Amount));
        }
    }

    /// <summary>Enters the player against the duel's one competitor. A scripted duel never reaches the database.</summary>
    public async Task FinalizeEnteringWithRandomOpponent(CompetitionEntry duel, CompetitionUserData localUser)
    {
        var fee = Sell();
        var entry = GetEntrySaveData(duel.uid);
        entry.fee = fee;
        entry.competitorUIDS = [.. duel.usrs.Select(opponent => opponent.UID)];
        duel.usrs.Add(localUser);
        duel.ts = MultiplayerController.ServerTime;
        if (IsFaked)
        {
            entry.loadedCompetitionEntry = duel;
        }

        // By the time the database answers, the player may have closed the game or be dressed for something else.
        Statistics.RecordEntered(Id);
        Catalogue.PlayerLook.ClearAtNextSceneChange(Id);
        Ads.InterstitialAdsController.instance?.OnCompetitionEntered();
        entry.unconfirmedLook = IsFaked ? [] : localUser.ids;
        SaveData();
        entry.IsUnderway = !IsFaked;
        var entered = IsFaked || await Competitions.EnterCompetitionWithRandomPlayer(this, duel);
        entry.IsUnderway = false;
        if (!Entries.Contains(entry))
        {
            // She has signed out, and somebody else may be playing.
            return;
        }

        if (entered)
        {
            Confirm(entry);
        }
        else
        {
            await TakeBack(entry);
        }
    }

    public void FailedToEnter(CompetitionEntrySaveData entry, bool refund)
    {
        var fee = entry.fee;
        RemoveEntry(entry);
        Statistics.RecordEntered(Id, times: -1);

        // It may be the opponent that the database refused.
        LoadedUsers = [];
        if (refund)
        {
            GiveBackPrice(fee);
        }
    }

    /// <summary>
    /// The player is on her way to the map while an entry is written, and an alert in the scene she leaves would go unseen. Ends with the
    /// session.
    /// </summary>
    internal static async Task Arrival()
    {
        var sessionEnd = SessionSteps.SessionEnd;
        await Clock.NextFrame();
        await Clock.Until(() => !Transition.IsBusy, cancellation: sessionEnd);
    }

    private void Confirm(CompetitionEntrySaveData entry)
    {
        entry.unconfirmedLook = [];
        SaveData();
        EventManager.CompetitionEntered(this, entry);
    }

    /// <summary>The database never took the duel, so the player has her price back.</summary>
    private async Task TakeBack(CompetitionEntrySaveData entry)
    {
        FailedToEnter(entry, refund: true);
        await Arrival();
        AlertPopup.Show(
            "Error", "Something went wrong when trying to enter this competition. You won't have to pay anything additionally.");
    }

    /// <summary>The price of an entry that came to nothing pays for the next or, if that is paid for already, returns to the wallet.</summary>
    public void GiveBackPrice(EntryFee? fee)
    {
        if (IsOwned())
        {
            (fee ?? new EntryFee(Price)).Refund();
        }
        else
        {
            KeepFee(fee);
        }
    }

    private void KeepFee(EntryFee? fee)
    {
        Buy();
        Record.Change(data => data.fee = fee);
    }

    private static void PayByAd(Action<bool> settle)
    {
        var shown = RewardedAd.Show(Ads.AdLocation.KEYWORD_PURCHASE_BRANCH, "enter_competition", watched =>
        {
            if (!watched)
            {
                AlertPopup.Show("OOPS!", "You did not finish watching the ad. Can't enter competition");
            }

            settle(watched);
        });
        if (!shown)
        {
            settle(true);
        }
    }
}
