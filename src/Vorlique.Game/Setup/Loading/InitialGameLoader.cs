using Vorlique.Game.Ads;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Setup;

/// <summary>Shows what the start-up is waiting for, one thing at a time, and leaves the loading scene when nothing is left.</summary>
public sealed partial class InitialGameLoader : Component
{
    private const float BarSpeed = 3;

    private readonly List<LoadingCondition> loadingConditions = [];
    private Slider progressBar = null!;
    private Node welcome = null!;

    /// <summary>Nothing is waited for any more, and the next scene has been asked for.</summary>
    public bool Finished { get; private set; }

    private LoadingCondition? Awaited => loadingConditions.Find(condition => condition.ShouldShow && !condition.Satisfied);

    protected override void OnFirstFrame()
    {
        if (!PrivacyPolicyPopup.PrivacyAccepted())
        {
            PrivacyPolicyPopup.Open();
        }
        else if (!AdsConsentPopup.AdsConsentCollected())
        {
            AdsConsentPopup.Open();
        }

        Run(WaitForLoginToComplete());
    }

    // After the conditions' own steps, so that one that is already met holds up the next for a single frame.
    protected override void OnLateFrame()
    {
        var awaited = Awaited;
        loadingConditions.ForEach(condition => condition.Node.Active = condition == awaited);
        welcome.Active = awaited is null;

        var shown = loadingConditions.Count(condition => condition.ShouldShow);
        var done = loadingConditions.Count(condition => condition.ShouldShow && condition.Satisfied);
        progressBar.Value = MathF.Min(shown == 0 ? 1 : (float)done / shown, progressBar.Value + BarSpeed * Clock.Delta);
    }

    protected override void OnDestroy()
    {
        Atelier.Unload();
        Logo.Unload();
    }

    private IEnumerable<Wait> WaitForLoginToComplete()
    {
        yield return Wait.Until(() => AssetBundleWrapper.Loaded);

        // A scene change asked for during the fade that brought the player here, or under the overlay, would be dropped.
        yield return Wait.Until(() => Awaited is null && !Transition.IsBusy);
        yield return Wait.Frame;
        Finished = true;
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.AfterFirstCompetitionEntered))
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
        else
        {
            CompetitionObjectList.Initial.BeginEnteringCompetition();
        }
    }
}
