using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Deletes the account after two confirmations, the second on an empty screen.</summary>
public static class DeleteAccountButton
{
    public static Node Build() => Kit.Link("Delete account", DeleteAccount);

    public static void DeleteAccount() => Confirmation.Ask(
        "Hold On!", "Are you sure you want to delete your account? This action is irreversible", "I'm sure", () => AskAgain().Forget());

    private static async Task AskAgain()
    {
        await Clock.NextFrame();

        // A newcomer who has not made her model yet has no map to go back to.
        var isNewcomer = SceneNames.IsCurrentScene(SceneNames.TUTORIAL_SCENE_NAME);
        var wayBack = isNewcomer ? SceneNames.TUTORIAL_SCENE_NAME : SceneNames.COMPETITIONMAP_SCENE_NAME;
        Transition.LoadSceneInstantly(SceneNames.BLANK_SCENE_NAME);
        if (SceneNames.IsCurrentScene(SceneNames.BLANK_SCENE_NAME))
        {
            Confirmation.Ask(
                "Hold On!",
                "Click the 'Confirm' button again to delete your account.",
                "Confirm",
                onYes: () => MultiplayerController.DeleteAccount().Forget(),
                onCancel: () => Transition.LoadScene(wayBack, Color.Black));
        }
    }
}
