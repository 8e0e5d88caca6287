using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>Lets a tester switch on any variant of the running test, for this run only.</summary>
public sealed class ChooseABTestPopup(Node buttonHolder) : Popup
{
    protected override void OnWake()
    {
        if (ABTestSystem.instance is not { } test)
        {
            return;
        }

        foreach (var (index, variant) in test.Testables.Index())
        {
            buttonHolder.AddChild(Kit.OtherButton(index.ToString(CultureInfo.InvariantCulture), () =>
            {
                test.InitTestable(variant);
                Close();
            }));
        }
    }
}
