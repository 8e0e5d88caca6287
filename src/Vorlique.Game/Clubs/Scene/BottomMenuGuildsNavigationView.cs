/*
 * Runs the clubs tab of the bottom menu, locked until enough competitions have been entered and
 * hidden while the multiplayer settings turn clubs off. Events make it look at both again while it
 * is enabled.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The clubs' tab. It opens after a number of entries, and the operator can take it away.</summary>
public sealed class BottomMenuGuildsNavigationView() : BottomMenuBaseNavigationView("Clubs", Icons.Club, SceneNames.GUILD_SCENE_NAME)
{
    private static int EntriesNeeded => ClubTable.Instance.CompetitionsToEnterAmount;

    /// <summary>
    /// With 3 needed, 2 entries leave it locked and the third opens it.
    /// </summary>
    public override bool IsLocked() => Statistics.TotalEnteredCompetitionsDuringLifetime() < EntriesNeeded;

    public override void OnButtonClick() => GoTo(SceneNames.GUILD_SCENE_NAME);

    protected override void ExplainLock() => UnlockFeatureByCompetitionsEnteredPopup.Show(PopupNames.UNLOCK_GUILDS_POPUP_NAME, EntriesNeeded);

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen(EventManager.OnCompetitionEntered, (_, _) => Setup());
        this.Listen(EventManager.OnMultiplayerSettingsUpdated, OnMultiplayerSettingsUpdated);
        // The settings may have changed before it listened, so they are applied at once.
        OnMultiplayerSettingsUpdated();
    }

    /// <summary>
    /// An unclaimed reward lights the mark even on a locked tab, the welcome only on an open one.
    /// </summary>
    protected override void OnFrame() => NotificationIndicator.Node.Active =
        GuildCompetitionAndChallegeInfo.unclaimedReward || (WelcomeToClubsPopup.ShouldShow() && !IsLocked());

    private void OnMultiplayerSettingsUpdated() => Node.Active = MultiplayerSettings.ClubsEnabled;
}
