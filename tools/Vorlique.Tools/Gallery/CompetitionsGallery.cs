/*
 * Stages the popups around competitions: choosing a city's competition, its details, running
 * entries and the check of a look. Pages either play through taps or set the game's data directly
 * and then load a scene. The private helpers hold the longer preparations, and in each of them the
 * data has to be in place before the scene or popup that reads it.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class CompetitionsGallery : IGallery
{
    private const string WordiestName = "Grand Finale Gala";

    public IEnumerable<GalleryPage> Pages =>
    [
        new("CompetitionSelectionPopup", player =>
        {
            player.StandIn("Paris");
            // CurrentlyAt is read only after the player stands in a city, which the null-forgiving
            // operator relies on. The reward names no item here, unlike the one made for Sydney.
            player.Do(() => CityObject.CurrentlyAt!.Competitions[0].TemporaryReward = new(RewardType.ClothingItem, 1));
        }),
        new("CompetitionSelectionPopup-elsewhere", player =>
        {
            player.StandIn("Marrakesh", openUpTo: "Paris");
            player.TapCity("Paris");
        }),
        GalleryPage.Of("CompetitionSelectionPopup-entered", ShowEntries),
        GalleryPage.Of("CompetitionSelectionPopup-alone", () =>
            CompetitionSelectionPopup.Open("SEE TRENDS FOR:", CityObject.CurrentlyAt!.Competitions, (_, _) => { }, true)),
        GalleryPage.Of("CompetitionInfoPopup-alone", () =>
            BaseScene.OpenOnce<CompetitionInfoPopup>(PopupNames.COMPETITION_INFO_POPUP_NAME, card => card.Setup(Wordiest))),
        new("CompetitionInfoPopup", player => player.Tap(TutorialState.FirstCompetitionName)),
        new("CompetitionInfoPopup-too-few-cherries", player =>
        {
            // Spends the whole balance, so she has no cherries left when the popup opens.
            player.Do(() => CherriesSystem.Wallet.Spend(CherriesSystem.Wallet.Balance));
            player.Tap(TutorialState.FirstCompetitionName);
        }),
        new("CompetitionInfoPopup-all-rewards", player =>
        {
            player.StandIn("Mexico City");
            player.Tap("Floating Gardens");
        }),
        new("CompetitionInfoPopup-elsewhere", player =>
        {
            player.StandIn("Tokyo", openUpTo: "Sydney");
            // The offer is put in place before the city is tapped, as the next steps look for it
            // by its label.
            player.Do(OfferInSydney);
            player.TapCity("Sydney");
            player.Tap("Special offer");
        }),
        GalleryPage.Of("CompetitionNotificationTracker", () => EnterAndShow(Progress.EnterRoom)),
        GalleryPage.Of("CheckRequirementsPopup", () => CheckRequirements(CompetitionObjectList.Initial, dressed: true)),
        GalleryPage.Of("CheckRequirementsPopup-unmet", () => CheckRequirements(Wordiest, dressed: false)),
    ];

    private static CompetitionObject Wordiest => CompetitionObjectList.All.Named(WordiestName);

    private static void OfferInSydney()
    {
        var competition = CityObjectList.All.Named("Sydney").Competitions[0];
        // Hands over the clothes this competition already gives, before the temporary reward is
        // set, so that the new item is not handed over with them. ToList completes the search
        // before the first reward changes anything.
        competition.AllRewards.Select(reward => reward.RewardedObject).OfType<ClothingObject>().ToList().ForEach(item => item.Reward());
        // Takes the first item reserved for daily rewards, and throws if the catalogue has none.
        var item = Catalogue.Clothes.First(item => item.Price.ContentLock == ContentLockType.DailyCompetitionReward);
        competition.TemporaryReward = new(RewardType.ClothingItem, 1, item);
        (FileDatabase.GetEntry("DailyRewardSettings") as DailyRewardSettingsSaveData)!.currentlyAssignedCompetitionRewards =
            [new() { competitionID = competition.Id, rewardID = item.Id, absoluteEntryDay = MultiplayerController.GetCurrentAbsoluteLocalDay() }];
    }

    /// <summary>
    /// Adds a third competition to the two that EnterAndShow starts, recorded as both entered and
    /// won, and then loads the map that shows them.
    /// </summary>
    private static void ShowEntries() => EnterAndShow(() =>
    {
        Statistics.RecordEntered(CompetitionObjectList.Initial.Id);
        Statistics.RecordCompleted(CompetitionObjectList.Initial.Id, won: true, 0, 4);
        Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME);
    });

    /// <summary>
    /// Starts two competitions, one 40 percent through and one at its end, and runs the given step
    /// afterwards so that it finds them. With a duration of 1000, the entries move back by 400 and
    /// 1000.
    /// </summary>
    private static void EnterAndShow(Action show)
    {
        foreach (var (index, elapsed) in new[] { (1, 0.4f), (2, 1f) })
        {
            var competition = CompetitionObjectList.All.Get(index)!;
            Statistics.RecordEntered(competition.Id);
            competition.GetEntrySaveData(MultiplayerController.LocalUserUID).entryTimestamp -= (long)(competition.RawDuration * elapsed);
        }

        show();
    }

    private static void CheckRequirements(CompetitionObject competition, bool dressed)
    {
        CompetitionObject.Current = competition;
        // Dressed, the look covers all requirements; otherwise only the first two. The unmet case
        // therefore needs a competition with more than two, which is why it is given the wordiest
        // one.
        var met = competition.RequirementsHardHolders.Take(dressed ? int.MaxValue : 2);
        // Picks for each requirement the first garment that meets it alone on the initial
        // background. First throws if no single item can, so a requirement that takes several
        // garments would stop the page here.
        Catalogue.PlayerLook.UpdateClothes(met.Select(requirement =>
            Catalogue.Clothes.First(item => RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item])))));
        Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        CheckRequirementsPopup.Open();
    }
}
