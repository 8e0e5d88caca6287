/*
 * Builds a yes/no dialog in which yes means leaving and no means voting on, so the prominent main
 * button is the one that stays. The base class supplies what the two buttons do.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Asks before the player leaves a batch unfinished.</summary>
public sealed class QuitVotingPopup : YesNoAlertPopup
{
    public static Node Build()
    {
        var popup = new QuitVotingPopup();
        var (yes, no) = (Kit.QuietButton("Leave", popup.OnYesButtonPressed), Kit.MainButton("Keep voting", popup.OnNoButtonPressed));
        var dialog = popup.Build(Kit.Emblem(Icons.Exit), yes, no, Kit.EvenRow(yes, no));
        popup.SetTitle("Stop voting?");
        popup.SetBodyText("You keep what you have earned, and next time you go on from here. Only a full round shortens a trip.");
        return dialog;
    }
}
