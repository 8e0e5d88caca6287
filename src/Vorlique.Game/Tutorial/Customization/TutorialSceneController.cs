/*
 * Runs the player's first customization as a forward-only sequence of two choices and a finish.
 * OnWake grants the pieces on offer, OnFirstFrame applies the first state, and each accepted
 * Proceed advances currentState by one and applies it. The finish keeps what the model wears,
 * locks the other pieces, picks a matching avatar and loads the dressup scene.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Tutorial;

/// <summary>
/// Proceed steps through these by incrementing, so the values must stay consecutive and in the
/// order of the screens.
/// </summary>
public enum CustomizationTutorialState
{
    Ethnicity = 0,
    HairStyle = 1,
    Finish = 2,
}

/// <summary>The first screen of a new player: she picks a skin and a hairstyle, and keeps that hairstyle.</summary>
public sealed partial class TutorialSceneController : Component
{
    /// <summary>
    /// Created with the controller, because BuildStage puts it on the stage during Build.
    /// </summary>
    private readonly DressupMavette modelObject = new();
    private List<ClothingObject> all = [];
    private CustomizationTutorialState currentState;

    public void Proceed()
    {
        // Ignores taps after the finish, while the texts are still moving and during a scene
        // change. Otherwise a quick double tap could skip the hairstyle.
        if (currentState != CustomizationTutorialState.Finish && !textsRootAppearDisappear.Active && !Transition.InTransition)
        {
            currentState++;
            ApplyState();
        }
    }

    protected override void OnWake()
    {
        all = TutorialContent.SkinsAndHair();
        // All choices are granted up front, and FinishIntro locks those she leaves off.
        all.ForEach(item => item.Reward());
        TutorialState.Reach(TutorialStatus.CustomizationStarted);
    }

    /// <summary>
    /// The Next button starts to pulse once she tries something on, and ApplyState stills it again
    /// for each new state.
    /// </summary>
    protected override void OnEnable() =>
        this.Listen(EventManager.OnRequestedEquipClothingObject, _ => nextButtonLoopingPulse.DoLoopingPulseEffect());

    protected override void OnFirstFrame() => ApplyState();

    private void ApplyState()
    {
        nextButtonLoopingPulse.Stop();
        switch (currentState)
        {
            case CustomizationTutorialState.Ethnicity:
                // Put below the screen first, so that Appear has somewhere to slide in from.
                initialClothesPanelAppearDisappear.SetDisappeared();
                initialClothesPanelAppearDisappear.Appear();
                textsRootAppearDisappear.SetAppeared(Visibility.Full);
                // Two dots for the two choices; the finish has none.
                stepsController.Setup(2);
                ShowTexts("01", "Customize", "Appearance");
                OfferChoices(ClothingType.EthnicityBody);
                break;
            case CustomizationTutorialState.HairStyle:
                // The new texts are set in the callback, once the old ones have slid away. The
                // choices, the dot and the close-up do not wait for that.
                textsRootAppearDisappear.Disappear(() =>
                {
                    ShowTexts("02", "Pick", "Hairstyle");
                    textsRootAppearDisappear.Appear();
                    SoundManager.Instance.PlaySound("swoosh");
                });
                OfferChoices(ClothingType.Haircut);
                stepsController.SelectNextStep();
                MoveCloser();
                break;
            case CustomizationTutorialState.Finish:
                FinishIntro();
                break;
        }
    }

    private void OfferChoices(ClothingType type) => selectionController.Setup(all.FindAll(item => item.ExternalType == type));

    private void ShowTexts(string number, string verb, string subject) =>
        (stepNumberText.Text, selectText.Text, typeText.Text) = (number, verb, subject);

    private void FinishIntro()
    {
        // Taken before anything is locked, as the steps below all work from this list.
        var worn = modelObject.GetDistinctClothes();
        foreach (var item in all.Except(worn))
        {
            // A free skin stays hers. As one not yet worn, it would lead the wardrobe.
            item.Lock();
            item.Worn = item.IsOwned();
        }

        worn.ForEach(item => item.Unlock());
        EventManager.EquippedClothesChanged(worn);
        EventManager.InitialEthnicityChosen(worn.Find(item => item.ExternalType == ClothingType.EthnicityBody));
        // Picks the avatar whose sitter shares the most pieces with her: two matches beat one, and
        // the first wins a tie. At least one avatar must exist, since the result is dereferenced.
        PlayerIcon.IconSpriteID = PlayerIcon.IconsOf(PlayerIconType.Avatar).MaxBy(icon => icon.Sitter.Count(worn.Contains))!.Id;
        TutorialState.Reach(TutorialStatus.CustomizationFinished);
        Transition.LoadScene(SceneNames.DRESSUP_SCENE_NAME);
    }
}
