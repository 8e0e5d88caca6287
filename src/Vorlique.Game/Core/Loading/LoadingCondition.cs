namespace Vorlique.Game.Core;

/// <summary>
/// Something that the start-up waits for. A condition sets <see cref="Satisfied"/> in its frame step, which runs only while
/// the loader shows it: once satisfied it is hidden and never asked again.
/// </summary>
public abstract class LoadingCondition : Component
{
    public Node? SatisfiedConditionIndicator { get; set; }

    public Node? UnsatisfiedConditionIndicator { get; set; }

    /// <summary>Whether the condition takes part in this start.</summary>
    public virtual bool ShouldShow => true;

    public bool Satisfied
    {
        get;
        set
        {
            field = value;
            ShowIndicator();
        }
    }

    protected override void OnWake() => ShowIndicator();

    private void ShowIndicator()
    {
        SatisfiedConditionIndicator?.Active = Satisfied;
        UnsatisfiedConditionIndicator?.Active = !Satisfied;
    }
}
