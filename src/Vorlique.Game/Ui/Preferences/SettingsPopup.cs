/*
 * Builds the settings sheet from its own switches, sections that other features register, and a
 * support row. Features hand Add a builder, which is kept in a static list and run anew by each
 * Build, so a section has to be registered before the popup is built to appear in it. The switches
 * write through Settings, so the popup holds no state of its own to save.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The parts of the settings that other features supply, from top to bottom.</summary>
public enum SettingsSection
{
    /// <summary>
    /// The order of the values is the order on the sheet, and each name is shown as the section's
    /// title.
    /// </summary>
    Account,
    Privacy,
}

/// <summary>The player's switches, her account, her privacy and the way to support.</summary>
public sealed class SettingsPopup : Popup
{
    private static readonly SortedList<SettingsSection, Func<Node>> Sections = [];

    /// <summary>
    /// Each place takes one builder: SortedList throws on a second one for the same key.
    /// </summary>
    public static void Add(SettingsSection place, Func<Node> build) => Sections.Add(place, build);

    /// <summary>
    /// Does nothing while there is no scene.
    /// </summary>
    public static void Open() =>
        BaseScene.Instance?.OpenPopup<SettingsPopup>(PopupNames.SETTINGS_POPUP_NAME, closeOnBackgroundClick: false);

    /// <summary>A card for a section's switches and links.</summary>
    public static Node Switches(params Node[] rows) => Kit.Card(rows).Spaced(0).Padded(Insets.Symmetric(32, 12));

    public static Node Build()
    {
        var popup = new SettingsPopup();
        // Lazy: the builders run when the list below takes the sections in.
        var supplied = Sections.Select(section => Titled(section.Key.ToString(), section.Value()));
        var list = Kit.Column(32, [BuildGameSwitches(), BuildReminderSwitches(), .. supplied, BuildSupport()])
            .Padded(new Insets(24, 0, 24, Theme.Gap));
        // Keeps the sheet clear of the top bar and the bottom menu.
        var margin = new Insets(Theme.Gap, TopBar.TopBarHeight + Theme.Gap, Theme.Gap, BottomMenu.BottomMenuHeight + Theme.Gap);
        return Kit.Sheet(popup, "Settings", popup.Close, margin, Kit.ScrollDown(list).Flexible());
    }

    protected override void OnWake() => Notifications.Instance?.Hide();

    private static Node BuildGameSwitches() => Titled("Game", Switches(
        SettingButton.Build(Setting.Music, "Music", Icons.Music),
        SettingButton.Build(Setting.Sound, "Sound", Icons.Sound),
        SettingButton.Build(Setting.Performance, "Hide shadows (faster)", Icons.Bolt)));

    private static Node BuildReminderSwitches() => Titled("Reminders", Switches(
        SettingButton.Build(Setting.CompetitionNotification, "Competition results", Icons.Trophy),
        SettingButton.Build(Setting.VotingNotification, "Voting", Icons.Heart),
        SettingButton.Build(Setting.TravelNotification, "Arrivals", Icons.Plane),
        SettingButton.Build(Setting.DailyStreak, "Daily streak", Icons.Calendar)));

    private static Node BuildSupport()
    {
        // Without an address the row names the helper to ask instead, and has no copy button.
        var address = GameHost.Current.SupportAddress;
        return Titled("Support", Kit.ListRow(
            Kit.Emblem(Icons.Send, Theme.TapSize),
            Kit.Subheading("Contact support").AlignedLeft().OneLine(),
            Kit.Caption(address ?? $"Ask {GameHost.Current.Helper}").Literal().AlignedLeft().OneLine(),
            address is null ? null : Kit.IconButton("Copy address", Icons.Copy, () => Copy(address))));
    }

    private static void Copy(string address)
    {
        Device.Clipboard = address;
        ToastSystem.Show("Address copied!");
    }

    private static Node Titled(string title, Node content) => Kit.Column(8, Kit.Text(title, Theme.Strong).AlignedLeft(), content);
}
