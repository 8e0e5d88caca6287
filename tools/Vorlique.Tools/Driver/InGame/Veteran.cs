using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>Puts behind a new player what she would meet only once, so that a test can begin with its own subject.</summary>
internal static class Veteran
{
    public static void BeforeStart() => FileDatabase.OnDataLoaded += FinishTutorial;

    private static void FinishTutorial()
    {
        FileDatabase.OnDataLoaded -= FinishTutorial;
        TutorialState.TutorialStatus = TutorialStatus.Finish;
    }
}
