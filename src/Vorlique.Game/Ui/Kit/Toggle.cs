namespace Vorlique.Game.Ui;

/// <summary>An on and off switch.</summary>
public sealed class Toggle(Box track, Node knob, Action<bool>? onChanged) : Component
{
    private const float Travel = 28;

    /// <summary>Setting it moves the knob without telling the owner.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            track.Color = value ? Theme.Mint : Theme.Disabled;
            var position = new Vector2(value ? Travel : -Travel, 0);
            Tween.CancelAll(knob);
            if (IsRunning)
            {
                knob.MoveTo(position, Theme.Quick).Eased(Ease.OutBack);
            }
            else
            {
                knob.Position = position;
            }
        }
    }

    public void Flip()
    {
        IsOn = !IsOn;
        onChanged?.Invoke(IsOn);
    }
}
