using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>
/// A prize that is won but not yet handed over. It is paid exactly once: when asked, or else when its node goes or the game quits.
/// </summary>
public sealed class Payout(Action pay) : Component
{
    private Action? unpaid = pay;

    public void Pay() => Take()?.Invoke();

    /// <summary>Gives the debt up, for someone else to settle.</summary>
    public Action? Take()
    {
        (var debt, unpaid) = (unpaid, null);
        return debt;
    }

    protected override void OnDestroy() => Pay();

    protected override void OnQuit()
    {
        if (unpaid is not null)
        {
            Pay();
            FileDatabase.ForceSave();
        }
    }
}
