/*
 * Adds a vote button to the shared not-enough dialog, which BuildDialog places beside the one for
 * the shop. Voting opens on top of this popup.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The not-enough popup that also leads to voting, which pays cherries.</summary>
public sealed class NotEnoughCherriesPopup() : NotEnoughCurrencyPopup(RewardType.Cherries)
{
    public static Node Build()
    {
        var popup = new NotEnoughCherriesPopup();
        var vote = Kit.OtherButton("Vote", popup.OnVoteButtonClicked, Icons.Heart);
        return popup.BuildDialog("Earn cherries by voting on looks,\nor get more in the shop.", vote);
    }

    public void OnVoteButtonClicked()
    {
        if (MultiplayerController.RequireServed())
        {
            // Closing the voting popup closes this one too, since she may have earned cherries by
            // then.
            BaseScene.Instance?.OpenPopup<Popup>(PopupNames.BEFORE_VOTING_POPUP_NAME, popup => popup.onClose += Close);
        }
    }
}
