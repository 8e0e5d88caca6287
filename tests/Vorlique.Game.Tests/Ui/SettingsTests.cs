/*
 * Runs a sandboxed player through the settings popup, scene changes and direct sound calls, then
 * compares the names of the clips now on the stage. Code that touches game state is passed to
 * player.Do or player.Get, and the Playing and Effects helpers are read the same way. Music is
 * judged by one current clip, effects by the whole set present at the moment of reading, so the
 * waits between steps are part of what is tested.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tests.Ui;

public sealed class SettingsTests
{
    [Fact]
    public void SwitchesSilenceTheGameAlsoAfterARestart()
    {
        using var player = Sandbox.Start();
        Assert.NotNull(player.Get(Playing));
        player.Do(SettingsPopup.Open);

        player.Tap("#Music");
        player.Tap("#Sound");
        // Two taps bring this switch back to where it began. The last assertion relies on that:
        // Music, tapped once, has a stored preference after the restart, while TravelNotification
        // has none.
        player.Tap("#Arrivals");
        player.Tap("#Arrivals");
        Assert.Equal((null, true), player.Get(() => (Playing(), Audio.Paused)));
        player.Restart();

        Assert.Equal((null, true), player.Get(() => (Playing(), Audio.Paused)));
        Assert.Equal((true, false), player.Get(() => (Preferences.Has("settings_Music"), Preferences.Has("settings_TravelNotification"))));
    }

    [Fact]
    public void WithoutAnAddressForSupportOrAStoreSheIsToldWhomToAsk()
    {
        using var player = Sandbox.Start();
        player.Do(SettingsPopup.Open);
        player.ScrollTo("Contact support");
        player.Sees("Ask the game's publisher");
        Assert.False(player.CanTap("#Copy address"));

        player.Do(UpdateGamePopup.Show);
        player.Sees("Get it from the game's publisher");
        Assert.False(player.CanTap("Update"));
        player.Tap("OK");
    }

    [Fact]
    public void MusicFollowsTheSceneAlsoAfterARelaunch()
    {
        using var player = Sandbox.Start();
        player.Await(MultiplayerController.Relaunch);
        Assert.Equal("MusicIntro", player.Get(Playing));

        Assert.StartsWith("MusicMavetteVoting", player.Get(() => PlayingAfterLeavingFor(SceneNames.VOTE_SCENE_NAME)));
        Assert.StartsWith("MusicMavetteVoting", player.Get(() => PlayingAfterLeavingFor(SceneNames.LEVEL_REWARDS_SCENE_NAME)));
        // Off and on again within one scene must bring back music for that scene, not the intro
        // clip.
        player.Do(() => Settings.ToggleSettingState(Setting.Music));
        player.Do(() => Settings.ToggleSettingState(Setting.Music));
        Assert.StartsWith("MusicMavetteVoting", player.Get(Playing));
        Assert.StartsWith("MusicMap", player.Get(() => PlayingAfterLeavingFor(SceneNames.WHEEL_OF_FORTUNE_SCENE_NAME)));
    }

    [Fact]
    public void EffectsPlayByIdOrNameAndEndWhenStoppedOrTheSceneChanges()
    {
        using var player = Sandbox.Start();
        // The effect assertions compare the complete set, so a sound still on the stage from the
        // start would fail them.
        player.Wait(5);
        player.Do(() =>
        {
            SoundManager.Instance.Play(Sound.GamblingLuckyWheelSpin);
            SoundManager.Instance.Play(Sound.None);
            SoundManager.Instance.PlaySound("level_up_bar");
            SoundManager.Instance.PlaySound("../unknown");
            // Four requests leave two effects, because Sound.None and the unknown name add
            // nothing. The names are sorted since their order on the stage is not under test.
            Assert.Equal(["GamblingLuckyWheelSpin", "LevelUpBar"], Effects().Order());
            SoundManager.Instance.StopSound("level_up_bar");
        });
        player.Wait(0.1);
        Assert.Equal(["GamblingLuckyWheelSpin"], player.Get(Effects));

        player.Do(() => Transition.LoadSceneInstantly(Sandbox.Second));
        player.Wait(0.6);

        Assert.Empty(player.Get(Effects));
    }

    [Fact]
    public void ButtonsAndPopupsSoundLikeWhatTheyDo()
    {
        using var player = Sandbox.Start();
        player.Wait(5);
        // The short wait reads the stage while the click can still be heard; a longer one could
        // find it already gone.
        player.Tap("#Menu", thenWait: 0.05);
        Assert.Equal(["PopupOpenButton"], player.Get(Effects));

        player.Do(SettingsPopup.Open);
        player.Wait(1);
        player.Tap("#Arrivals", thenWait: 0.05);
        Assert.Equal(["UIButton"], player.Get(Effects));
        player.Wait(1);
        player.Tap("#Close", thenWait: 0.05);
        Assert.Equal(["PopupClose", "PopupCloseButton"], player.Get(Effects).Order());
    }

    private static string? Playing() => BackgroundMusic.instance!.CurrentClip?.Name;

    private static string[] Effects() => [.. Stage.FindAll<SoundFx>().Select(effect => effect.AudioSource.Clip!.Name)];

    /// <summary>
    /// Raises the load event and reads the clip in the same call, so the music has to switch on the
    /// event itself, before time passes.
    /// </summary>
    private static string? PlayingAfterLeavingFor(string scene)
    {
        EventManager.BeginLoadScene(scene);
        return Playing();
    }
}
