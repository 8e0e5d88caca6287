/*
 * Draws one running buff as a row with an icon, a title, the time left and a bar of the time used.
 * Build makes the card and fills the fields, Setup then picks the buff and draws it at once, and
 * OnFrame reads the remaining time from PlayerBuffsSystem again as frames pass.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The notification row that counts a running buff down.</summary>
public sealed class BuffDurationNotificationTracker : NotificationTracker
{
    private const string NoInternetString = "--:--";

    private readonly CountdownText countdown = new();
    private Image icon = null!;
    private Label titleText = null!;
    private Label timeLeftText = null!;
    private Slider timeUsedBar = null!;
    private BuffType buffType;

    public static Node Build()
    {
        var row = new BuffDurationNotificationTracker();
        var card = row.BuildCard(Kit.Icon(null, IconSize).Bind(out row.icon), out row.titleText, out row.timeLeftText, onClick: null);
        row.timeLeftText.Node.Parent!.Holding(Kit.Bar(Theme.Lilac, 8).Bind(out row.timeUsedBar));
        return card;
    }

    public void Setup(BuffType type)
    {
        var setting = BuffTypeSettingsList.Instance.Of(type);
        (buffType, icon.Picture, titleText.Text) = (type, setting?.Icon, setting?.Title ?? "");
        OnFrame();
    }

    protected override void OnFrame()
    {
        // A row that Setup has not reached still holds None, so there is no buff to read.
        if (buffType == BuffType.None || Disabled)
        {
            return;
        }

        var timeLeft = PlayerBuffsSystem.GetRemainingBuffDuration(buffType);
        // With 15 of 60 minutes left the bar stands at 1 - 0.25 = 0.75, so it fills as the buff
        // runs out.
        timeUsedBar.Value = 1 - timeLeft / (float)PlayerBuffsSystem.GetFullBuffDuration(buffType);

        // Rounded up, so that a running buff never reads "0s".
        timeLeftText.Text = MultiplayerController.ServerTimeAvailable ? countdown.For(timeLeft + 1000) : NoInternetString;
    }
}
