using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>One switch for each registered service. It shows the service's lines at once, and its test mode from the next start.</summary>
public sealed class ContentSDKDebugging : Component
{
    private Node rows = null!;

    public static Node Build()
    {
        var tab = new ContentSDKDebugging();
        return ConsoleKit.List(out tab.rows).With(tab);
    }

    protected override void OnFrame() => rows.Holding(SDKDebug.activated_debug_services.Skip(rows.Children.Count).Select(BuildSwitch));

    private static Node BuildSwitch(SDKDebug.ServiceName service)
    {
        StatePill pill = null!;
        var row = ConsoleKit.Strip(
            Kit.Text($"{service}", Theme.Label).AlignedLeft().Flexible(), StatePill.Build($"Switch-{service}", Flip, out pill));
        Paint(SDKDebug.IsServiceInTestMode(service));
        return row;

        void Flip()
        {
            var isOn = !SDKDebug.IsServiceInTestMode(service);
            SDKDebug.SetTestMode(service, isOn);
            Paint(isOn);
        }

        void Paint(bool isOn) => pill.Show(isOn ? "Enabled" : "Disabled", isOn ? Theme.DeepMint : Theme.DeepRose, Theme.White);
    }
}
