namespace Vorlique.Engine;

public enum ButtonState
{
    Normal,
    Hovered,
    Pressed,
    Disabled,
}

/// <summary>Makes its node clickable. It has no look of its own: whatever draws it listens to <see cref="StateChanged"/>.</summary>
/// <param name="action">The button's own action, which stays when the listeners are removed.</param>
public sealed class Button(Action? action = null) : Component, IClickHandler, IPressHandler, IHoverHandler
{
    private bool hovered;
    private bool pressed;

    public event Action? Clicked;

    public event Action<ButtonState>? StateChanged;

    public ButtonState State { get; private set; }

    /// <summary>While false the button still takes the pointer, but does nothing.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    } = true;

    public bool TakesQuickClicks { get; set; }

    /// <summary>Makes the Escape key click it, while it is the frontmost such button that the pointer could reach.</summary>
    public bool AnswersEscape { get; set; }

    public void RemoveListeners() => Clicked = null;

    public void Click()
    {
        if (Interactable)
        {
            var listeners = Clicked;
            action?.Invoke();
            listeners?.Invoke();
        }
    }

    void IClickHandler.OnClick(Press press) => Click();

    void IPressHandler.OnPointerDown(Press press) => SetPointer(hovered, true);

    void IPressHandler.OnPointerUp(Press press) => SetPointer(hovered, false);

    void IHoverHandler.OnHover(bool hovered) => SetPointer(hovered, pressed);

    protected override void OnDisable() => SetPointer(false, false);

    private void SetPointer(bool isOver, bool isDown)
    {
        (hovered, pressed) = (isOver, isDown);
        UpdateState();
    }

    private void UpdateState()
    {
        var state = !Interactable ? ButtonState.Disabled
            : pressed ? ButtonState.Pressed
            : hovered ? ButtonState.Hovered
            : ButtonState.Normal;
        if (state != State)
        {
            State = state;
            StateChanged?.Invoke(state);
        }
    }
}
