using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public sealed class TutorialStateSaveData : SaveData
{
    public TutorialStatus status = TutorialStatus.IntroScene;
    public bool votingTriedOut;
}
