using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public sealed class TutorialStateSaveData : SaveData
{
    public TutorialStatus status = TutorialStatus.IntroScene;
    public bool votingTriedOut;

    /// <summary>The tutorial has ended, and she has not yet read its farewell.</summary>
    public bool farewellDue;
}
