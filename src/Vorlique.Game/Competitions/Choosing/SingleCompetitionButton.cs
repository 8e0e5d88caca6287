using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>One competition of a list: its picture and name, and what it waits on while it cannot be entered.</summary>
public abstract partial class SingleCompetitionButton : Component
{
    private Button button = null!;
    private Image competitionImage = null!;
    private Node enterButton = null!;
    private Node blocker = null!;
    private Label blockerText = null!;
    private LoopingPulseEffect loopingPulseEffect = null!;
    private Action? onClicked;

    public CompetitionObject CompetitionObject { get; private set; } = null!;

    public void DoLoopingPulseEffect() => loopingPulseEffect.DoLoopingPulseEffect();

    protected override void OnEnable()
    {
        competitionImage.ShowCounted(CompetitionObject.Sprite);
        blockerText.Text = WhatItWaitsOn();
        PerformUpdate();
    }

    protected override void OnDisable() => competitionImage.ShowCounted(null);

    protected override void OnFrame() => PerformUpdate();

    protected abstract void PerformUpdate();

    protected virtual void OnClick() => onClicked?.Invoke();

    /// <summary>Offers the way in, or shows the lock, and tells which.</summary>
    protected bool ShowAsOpenOrLocked()
    {
        var canShow = CompetitionObject.CanShow();
        Show(tappable: canShow, offersEntry: canShow, locked: !canShow);
        return canShow;
    }

    protected void Show(bool tappable, bool offersEntry, bool locked)
    {
        (button.Interactable, enterButton.Active) = (tappable, offersEntry);
        blocker.Active = blockerText.Node.Active = locked;
    }

    private string WhatItWaitsOn()
    {
        if (CompetitionObject.CanEnterIfWon.FirstOrDefault(other => other.TimesWon == 0) is { } toWin)
        {
            return $"Win <b>{toWin.Name}</b> to unlock";
        }

        var toEnter = CompetitionObject.CanEnterIfEntered.FirstOrDefault(other => other.TimesEntered == 0);
        return toEnter is null ? "" : $"Enter <b>{toEnter.Name}</b> to unlock";
    }
}
