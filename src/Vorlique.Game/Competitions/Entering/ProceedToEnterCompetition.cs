/*
 * Takes the player from a finished look to an entered duel. OnButtonClick runs its checks in order
 * and acts on the first that applies: unmet requirements, missing clothes, unowned items, a friend
 * duel, an entry already made. A friend duel submits the look itself; for a random opponent,
 * Submit settles the username and the payment, and FinishEntering draws the opponent, hands over
 * the duel and returns to the map. A badge on the button counts the items that she does not own.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The dress-up scene's enter button: it checks the look, takes the price, finds an opponent and returns to the map.</summary>
public sealed class ProceedToEnterCompetition : Component
{
    /// <summary>
    /// Used only for competitions with IsFaked. The player's 10 is above each of the opponent's
    /// numbers, so keep that order when changing any of them.
    /// </summary>
    private const int ScriptedLikes = 10;
    private const int ScriptedHopelessOpponentLikes = 2;
    private const int ScriptedWeakOpponentLikes = 3;
    private const int ScriptedStrongOpponentLikes = 8;

    private NotificationIndicator notificationIndicator = null!;
    /// <summary>
    /// The ids of the look that the player was last asked about, so that the same look is not
    /// questioned twice in a row.
    /// </summary>
    private List<int> questionedLook = [];

    public static Node Build()
    {
        var button = new ProceedToEnterCompetition();
        var badge = NotificationIndicator.Build(NotificationIndicatorType.Text).CenteredOn(Anchor.TopRight, -16, -8);
        return Kit.MainButton("Enter", button.OnButtonClick, Icons.Trophy)
            .Holding(badge.Bind(out button.notificationIndicator))
            .With(button)
            .With(new FriendDuelGuard());
    }

    public void OnButtonClick()
    {
        // The competition and the look are captured here, so the callbacks below go on with these
        // two even if Current changes in the meantime.
        if (Transition.IsBusy || CompetitionObject.Current is not { } competition || LoadoutObject.Current is not { } look)
        {
            return;
        }

        if (!RequirementsHelper.HardRequirementsMetForCompetition(competition))
        {
            CheckRequirementsPopup.Open();
        }
        else if (!IsDressed(look) && !look.Loadout.ToIds().SequenceEqual(questionedLook))
        {
            // Stored before asking, because "Enter" calls OnButtonClick again. If ids 4 and 9 were
            // questioned, the second call finds 4 and 9 again and moves on to the ownership check;
            // after a change to 4 and 7 the question returns.
            questionedLook = look.Loadout.ToIds();
            const string text = "Every look needs shoes, and a dress or a top and bottoms. Enter anyway?";
            YesNoAlertPopup.Ask("Almost Dressed", text, onYes: null, yes: "Keep dressing", no: "Enter")?.AddNoButtonAction(OnButtonClick);
        }
        else if (!look.IsFullyOwned())
        {
            // Nothing is entered yet: she has to press Enter again once she owns the items.
            EventManager.RequestEnableShoppingCartMenu(true);
        }
        else if (CompetitionEnterManager.FriendDuel is { } friendDuel)
        {
            // Comes before the status check below, so an entry of her own against a random
            // opponent does not keep her from a friend duel.
            CheckRequirementsPopup.Open(onSubmit: () => friendDuel.Submit(competition, look));
        }
        else if (competition.GetStatus(competition.LocalEntry) != CompetitionCompletionStatus.None)
        {
            // Entered and Completed both end here; only None lets her enter.
            AlertPopup.Show("Can't Enter", "You have already entered this competition", ReturnToMap, closeOnBackgroundClick: false);
        }
        else
        {
            CheckRequirementsPopup.Open(onSubmit: () => Submit(competition, look));
        }
    }

    protected override void OnEnable()
    {
        // The events tell only of later changes, so the count is also taken once at the end. The
        // purchase event's argument is ignored and the current look counted instead.
        this.Listen(EventManager.OnLoadoutContentsChanged, ShowUnownedCount);
        this.Listen(EventManager.OnBoughtItem, _ => ShowUnownedCount(LoadoutObject.Current));
        ShowUnownedCount(LoadoutObject.Current);
    }

    /// <summary>She wears what the judges miss in any look. With swimwear that is no shoes.</summary>
    private static bool IsDressed(LoadoutObject look)
    {
        // Both the top and the pants slot must be filled. With those two but no shoes the result
        // is false, unless the top's ExternalType is Swimwear.
        var worn = Outfit.Of(look.Loadout.Clothes);
        return worn[ClothingType.Top] is { } top && worn[ClothingType.Pants] is not null
            && (worn[ClothingType.Shoes] is not null || top.ExternalType == ClothingType.Swimwear);
    }

    private static void ReturnToMap()
    {
        // A scene change may have begun while an alert was open or the entry was loading; a second
        // one is not started on top of it.
        if (!Transition.IsBusy)
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
    }

    private static void Submit(CompetitionObject competition, LoadoutObject look)
    {
        if (!Transition.IsBusy)
        {
            // Each step starts from the callback of the one before: first the username, then the
            // payment, then the entry. If the payment reports false, nothing more happens here.
            PlayerUsername.EvaluateAndOpenPopup(() => competition.PayForCompetition(paid =>
            {
                if (paid)
                {
                    FinishEntering(competition, look).Forget();
                }
            }));
        }
    }

    private static async Task FinishEntering(CompetitionObject competition, LoadoutObject look)
    {
        // Runs after the payment. The opponents must be loaded before LoadedUsers is read below.
        if (!await Competitions.LoadRandomOpponentsFromServer(competition))
        {
            CompetitorLoadFailure(competition);
            return;
        }

        TutorialState.IncreaseTutorialStatusAfterEnteredCompetition(competition.Name);
        var localUser = CompetitionEnterManager.GetUserDataFromLoadout(look);
        // Relies on a successful load having left at least one user in the list.
        var drawn = competition.LoadedUsers[0];
        // A new object, so that setting lc below leaves the loaded user as it was.
        var opponent = new CompetitionUserData(drawn.UID, drawn.name, drawn.ids, 0);
        if (competition.IsFaked)
        {
            // The opponent's number depends on the look. If it misses a taste, that is 8 in the
            // third tutorial competition and 3 in others; if it misses none, it is 2 with
            // accessories and 3 without.
            localUser.lc = ScriptedLikes;

            // She would not see why a look that has all that the judges love wins less.
            opponent.lc = JuryRemark.MissesATaste(competition, localUser.ids)
                ? competition.Name == TutorialState.ThirdCompetitionName ? ScriptedStrongOpponentLikes : ScriptedWeakOpponentLikes
                : JuryRemark.HasAccessories(localUser.ids) ? ScriptedHopelessOpponentLikes : ScriptedWeakOpponentLikes;
        }

        // Filed under the player's own id, with only the opponent listed; her own side is passed
        // separately in the next call.
        var duel = new CompetitionEntry(localUser.UID, [opponent], 0, MultiplayerController.ServerTime);
        // Not awaited, so she may be on her way to the map while the entry is still being
        // completed.
        competition.FinalizeEnteringWithRandomOpponent(duel, localUser).Forget();
        TutorialState.Reach(TutorialStatus.AfterFirstCompetitionEntered);
        ReturnToMap();
    }

    /// <summary>The price stays paid for the next attempt.</summary>
    private static void CompetitorLoadFailure(CompetitionObject competition)
    {
        competition.LoadedUsers = [];
        // The alert appears only when RequireServed returns true.
        if (MultiplayerController.RequireServed(closeOnBackgroundClick: false))
        {
            AlertPopup.Show("OOPS!", "Failed to load competitors from the server.");
        }
    }

    /// <summary>
    /// Having no look counts as 0 unowned items.
    /// </summary>
    private void ShowUnownedCount(LoadoutObject? look) => notificationIndicator.ShowCount(look?.GetUnownedItemCount() ?? 0);
}
