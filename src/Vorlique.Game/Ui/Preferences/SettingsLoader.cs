using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Shows a cast shadow only while the player has performance mode switched off.</summary>
public sealed class SettingsLoader(Node shadow) : Component
{
    protected override void OnEnable()
    {
        this.Listen(Settings.OnSettingChanged, (_, _) => Apply());
        Apply();
    }

    private void Apply() => shadow.Active = !Settings.GetSettingState(Setting.Performance);
}
