using Vorlique.Game.Core;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Ui;

public static class UiFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<TutorialStateSaveData>();
        setup.OnLaunch(LaunchStep.Core, StartAudio);
    }

    private static void StartAudio()
    {
        SoundSettingChangeListener.Initialize();
        Stage.Keep(new Node("Audio").Holding(SoundManager.Build(), new Node("Music").With(new BackgroundMusic())));
    }
}
