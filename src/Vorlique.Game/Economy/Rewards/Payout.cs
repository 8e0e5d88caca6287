using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>
/// A prize that is won but not yet handed over. It is paid exactly once: when asked, or else when its node goes, the session ends or the
/// game quits.
/// </summary>
public sealed class Payout(Action pay) : Component
{
    private static readonly List<Payout> Live = [];

    private Action? unpaid = pay;

    public static bool AnyUnpaid => Live.Exists(static payout => payout.unpaid is not null);

    public static void PayAll() => Live.ToList().ForEach(payout => payout.Pay());

    public void Pay()
    {
        (var debt, unpaid) = (unpaid, null);
        debt?.Invoke();
    }

    /// <summary>Leaves the paying to someone else. False when it has been paid already.</summary>
    public bool TryWaive()
    {
        (var debt, unpaid) = (unpaid, null);
        return debt is not null;
    }

    protected override void OnWake() => Live.Add(this);

    protected override void OnDestroy()
    {
        Live.Remove(this);
        SettleLate();
    }

    protected override void OnQuit() => SettleLate();

    // By now the save that goes with a scene change or with quitting may already have been written.
    private void SettleLate()
    {
        if (unpaid is not null && FileDatabase.Loaded)
        {
            Pay();
            FileDatabase.ForceSave();
        }
    }
}
