using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

/// <summary>What the monkey takes in before each step.</summary>
/// <param name="IsSuspended">An advertisement plays, or something else has stopped the game.</param>
/// <param name="Faults">What its <see cref="Witness"/> has seen since the last glance.</param>
internal sealed record Glance(
    string Scene, string[] Popups, Target[] Targets, bool IsTyping, bool IsSuspended, TutorialStatus Tutorial, int[] Balances,
    string[] Faults)
{
    public string Place => string.Join(" > ", [Scene, .. Popups]);

    /// <summary>Inside the game only.</summary>
    public static Glance Take() => new(
        Scenes.ActiveName,
        ScreenReader.Popups(),
        [.. Target.All()],
        Runtime.Current.Input.Focus is not null,
        Stage.Foreground is not null,
        TutorialState.TutorialStatus,
        [.. Wallet.All.Select(wallet => wallet.Balance)],
        Witness.TakeFaults());

    /// <summary>Whether the save is loaded and no change of account is about to replace it. Inside the game only.</summary>
    public static bool IsSettled() => FileDatabase.Loaded && !MultiplayerController.LoadingContent && HeadlessGame.HasLoaded();
}
