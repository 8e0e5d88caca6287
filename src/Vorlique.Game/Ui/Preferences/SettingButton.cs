using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>The switch of one setting. It also follows changes made elsewhere.</summary>
public sealed class SettingButton(Setting setting, Toggle toggle) : Component
{
    /// <summary>A line with an icon, a title and the switch, which is named after the title.</summary>
    public static Node Build(Setting setting, string title, Picture icon)
    {
        var control = Kit.Toggle(title, Settings.GetSettingState(setting), on => Settings.SetSettingState(setting, on));
        return Kit.Row(Kit.Icon(icon, 56, Theme.DeepLilac), Kit.Text(title, Theme.Label).AlignedLeft().Flexible(), control)
            .With(new SettingButton(setting, control.Get<Toggle>()!));
    }

    protected override void OnEnable() => this.Listen(Settings.OnSettingChanged, (_, _) => toggle.IsOn = Settings.GetSettingState(setting));
}
