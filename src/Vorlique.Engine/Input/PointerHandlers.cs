namespace Vorlique.Engine;

/// <summary>Makes its node's rectangle take the pointer. An event goes to the nearest node, upward, that handles it.</summary>
public interface IPointerTarget;

public interface IPressHandler : IPointerTarget
{
    void OnPointerDown(Press press);

    /// <summary>Also when the pointer is released elsewhere, or the press turns into someone else's drag.</summary>
    void OnPointerUp(Press press);
}

public interface IClickHandler : IPointerTarget
{
    /// <summary>Whether a click would do anything now; the cursor shows it.</summary>
    bool Interactable => true;

    /// <summary>Whether the second click of a double click counts too, as it does for a step that is often taken several times.</summary>
    bool TakesQuickClicks => false;

    void OnClick(Press press);
}

public interface IDragHandler : IPointerTarget
{
    /// <summary>Whether it wants a drag that sets off in this direction; if not, the drag goes to an ancestor.</summary>
    bool AcceptsDrag(Vector2 direction) => true;

    /// <summary>A press has landed on it or on something inside. True if that stopped a motion, and so is not meant as a click.</summary>
    bool Catch() => false;

    void OnBeginDrag(Press press)
    {
    }

    void OnDrag(Press press);

    void OnEndDrag(Press press)
    {
    }
}

/// <summary>Hears a finger come and go: entering only while the button is down, leaving at the latest on release.</summary>
public interface ITouchHandler : IPointerTarget
{
    void OnPointerEnter(Press press);

    void OnPointerExit(Press press);
}

/// <summary>Hears the mouse rest on the node, pressed or not.</summary>
public interface IHoverHandler : IPointerTarget
{
    void OnHover(bool hovered);
}

public interface IWheelHandler : IPointerTarget
{
    /// <param name="notches">Upward and rightward are positive.</param>
    /// <returns>False to pass the turn on to an ancestor.</returns>
    bool OnWheel(Vector2 notches, Vector2 position);
}
