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
        GalleryPage.Of("CompetitionSelectionPopup", () => ShowList(MapCityCompetitionEnterButton.Build(), city: 0)),
        GalleryPage.Of("CompetitionSelectionPopup-entered", ShowEntries),
        OnCard("CompetitionInfoPopup", () => ShowList(MapCityCompetitionEnterButton.Build(), city: 0), TutorialState.FirstCompetitionName),
        OnCard("CompetitionInfoPopup-all-rewards", () => ShowList(MapCityCompetitionEnterButton.Build(), city: 4), "Floating Gardens"),
        OnCard("CompetitionInfoPopup-elsewhere", ShowLastCity, WordiestName),
        GalleryPage.Of("CompetitionNotificationTracker", () => EnterAndShow(Progress.EnterRoom)),
        GalleryPage.Of("CheckRequirementsPopup", () => CheckRequirements(CompetitionObjectList.Initial, dressed: true)),
        GalleryPage.Of("CheckRequirementsPopup-unmet", () => CheckRequirements(Wordiest, dressed: false)),
        GalleryPage.Of("CompetitionInfo", ShowBanner),
    ];

    private static CompetitionObject Wordiest => CompetitionObjectList.All.Named(WordiestName);

    private static GalleryPage OnCard(string name, Action showList, string competition) => new(name, player =>
    {
        player.Do(showList);
        player.Tap(competition);
    });

    private static void Show(Node content)
    {
        Scenes.Register(nameof(CompetitionsGallery), () => BaseScene.Build(Kit.Backdrop(), content));
        Scenes.Load(nameof(CompetitionsGallery));
    }

    private static void ShowList(Node panels, int city)
    {
        var button = panels.Get<MapCityCompetitionButton>()!;
        button.SetCity(CityObjectList.All.Get(city)!);
        Show(panels.At(Anchor.Top, 0, -400));
        button.SimulateButtonClick();
    }

    private static void ShowLastCity()
    {
        Progress.EarnStars(5 * CompetitionObjectList.All.Count());
        ShowList(MapCityCompetitionInfoButton.Build(), CityObjectList.All.Count() - 1);
    }

    private static void ShowEntries() => EnterAndShow(() =>
    {
        Statistics.RecordEntered(CompetitionObjectList.Initial.Id);
        Statistics.RecordCompleted(CompetitionObjectList.Initial.Id, won: true, 0, 4);
        ShowList(MapCityCompetitionEnterButton.Build(), city: 0);
    });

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
        var met = competition.RequirementsHardHolders.Take(dressed ? int.MaxValue : 2);
        Catalogue.PlayerLook.UpdateClothes(met.Select(requirement =>
            Catalogue.Clothes.First(item => RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, [item])))));
        Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        CheckRequirementsPopup.Open();
    }

    private static void ShowBanner()
    {
        Show(CompetitionInfo.Build(out var banner));
        banner.SetCompetitionData(Wordiest);
    }
}
