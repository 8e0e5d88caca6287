namespace Vorlique.Game.Ui;

/// <summary>A veil behind a menu that takes the tap beside it.</summary>
public class RaycastCatcher(Color tint, Action onRaycastCaught) : Component
{
    private const float FadeTime = 0.25f;

    private readonly Box veil = new(tint.WithAlpha(0));

    /// <summary>A screen-filling veil, switched off.</summary>
    public Node Build() =>
        new Node(GetType().Name) { IgnoresPointer = true }.Fill().With(veil).With(new Button(OnRaycastCaught)).With(this);

    public void SetActive(bool value)
    {
        Node.IgnoresPointer = !value;
        Tween.CancelAll(Node);
        veil.FadeTo(value ? tint.A : 0, FadeTime);
    }

    public void OnRaycastCaught()
    {
        SetActive(false);
        onRaycastCaught();
    }
}
