using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

/// <summary>The steps that the tests of saves and accounts share.</summary>
internal static class AccountPlay
{
    private static MultiplayerController? ended;

    extension(Player player)
    {
        public AuthenticationMethod Method => player.Get(() => MultiplayerController.AuthenticatedWith);

        public void ChangeScene() => player.Do(() => Transition.LoadSceneInstantly(SceneNames.BLANK_SCENE_NAME));

        /// <summary>Opens the provider's dialog and fills it in.</summary>
        public void EnterPassword(string password = "a long secret")
        {
            player.Do(OpenSignInOptionsPopup.Open);
            player.Tap("Use a Vorlique account");
            player.Tap("Continue");
            player.Type("Ada");
            player.Press(Key.Enter);
            player.Type(password);
        }

        public void Register()
        {
            player.EnterPassword();
            player.Tap("Register");
            player.Sees("Signed in!");
        }

        public void SwitchToRegistered()
        {
            player.EnterPassword();
            player.Relaunching(() => player.Press(Key.Enter));
        }

        /// <summary>Takes a step that ends the session, and waits until the next session has loaded its save.</summary>
        public void Relaunching(Action step)
        {
            player.Do(() => ended = MultiplayerController.Instance);
            step();
            player.Until(() => MultiplayerController.Instance != ended && FileDatabase.Loaded);
            player.Wait(2);
        }

        public void UploadMoreOftenThanADeviceRemembers()
        {
            for (var upload = 0; upload < 25; upload++)
            {
                player.Earn(100);
                Assert.True(player.Await(FileDatabase.ForceSaveAsync));
            }
        }

        /// <summary>The coins in the server copy of her save.</summary>
        public int CoinsOnServer =>
            player.Await(async () => CoinsSystem.Wallet.BalanceIn((await PlayerProfiles.GetPlayerSaveDataAsync())!));

        /// <summary>Checks that results still raise the level on the server, and that a scene change still saves.</summary>
        public void StillSavesAndHears()
        {
            player.Do(() => Progress.EarnStars(10));
            var level = player.Get(() => PlayerLevelSystem.CurrentPlayerLevel.LevelID);
            Assert.True(level > 1);
            Assert.Equal($"{level}", player.Stored($"Default/live/Players/{player.Uid}/profile/basic/level"));

            player.Earn(7);
            player.ChangeScene();
            var file = File.ReadAllBytes(Path.Combine(player.DataFolder, "SaveData.save"));
            Assert.Equal(player.Coins, player.Get(() => CoinsSystem.Wallet.BalanceIn(SaveSerializer.Deserialize(file)!)));
        }
    }
}
