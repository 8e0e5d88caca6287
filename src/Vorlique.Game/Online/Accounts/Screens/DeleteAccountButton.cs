using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Deletes the account after two confirmations, the second on an empty screen.</summary>
public static class DeleteAccountButton
{
    public static Node Build() => Kit.Link("Delete account", DeleteAccount);

    public static void DeleteAccount() => YesNoAlertPopup.Ask(
        "Hold On!",
        "Are you sure you want to delete your account? This action is irreversible",
        onYes: () => AskAgain().Forget(),
        yes: "I'm sure",
        no: "Cancel");

    private static async Task AskAgain()
    {
        await Clock.NextFrame();

        // A newcomer who has not made her model yet has no map to go back to.
        var isNewcomer = SceneNames.IsCurrentScene(SceneNames.TUTORIAL_SCENE_NAME);
        var wayBack = isNewcomer ? SceneNames.TUTORIAL_SCENE_NAME : SceneNames.COMPETITIONMAP_SCENE_NAME;
        Transition.LoadSceneInstantly(SceneNames.BLANK_SCENE_NAME);
        if (SceneNames.IsCurrentScene(SceneNames.BLANK_SCENE_NAME))
        {
            YesNoAlertPopup.Ask(
                "Hold On!",
                "Click the 'Confirm' button again to delete your account.",
                onYes: () => MultiplayerController.DeleteAccount().Forget(),
                onNo: () => Transition.LoadScene(wayBack, Color.Black),
                yes: "Confirm",
                no: "Cancel");
        }
    }
}
