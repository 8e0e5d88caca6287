using System.Globalization;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>A card with a look. It follows the pointer sideways, and springs back or, dragged far enough, flies off.</summary>
public sealed class SwipableLook : Component, IPressHandler
{
    private const float DragThreshold = 500;
    private const float RotationForEveryPointOfMovement = 0.01f;
    private const float FlightDistance = 1000;
    private const float Seconds = 0.15f;
    private const float Frame = 16;
    private const float FooterHeight = 136;
    private const float Radius = 32;

    private readonly Stock veil = new() { Color = Theme.Lilac };
    private SimpleMavetteController model = null!;
    private Node face = null!;
    private Label nameText = null!;
    private Label likesText = null!;

    /// <summary>While it is dragged, where across the stage the pointer would be with the card at rest.</summary>
    private float? grip;

    public event Action? OnDraggedAway;

    public SimpleMavetteController Model => model;

    /// <summary>Only a selected card reacts to the pointer.</summary>
    public bool Selected { get; set; }

    public static Node Build(out SwipableLook card)
    {
        card = new SwipableLook();
        var footer = Kit.Row(
            Kit.PlayerName(Theme.Heading).AlignedLeft().Flexible().Bind(out card.nameText),
            Kit.Amount(Icons.Like, "", Theme.Subheading, Theme.DeepRose).Bind(out card.likesText));
        card.face = Kit.Layers(
                SimpleMavetteController.Build(out card.model).Fill(new Insets(Frame, Frame, Frame, FooterHeight)),
                Kit.Art(Showcase.Art("rosette")).Sized(116, 160).At(Anchor.TopLeft, 36, -36),
                footer.Padded(Insets.Symmetric(40, 0)).AlongBottom(FooterHeight))
            .With(new Stock());
        var veil = new Node("Veil").Fill().With(card.veil);
        return Kit.Layers(card.face.Fill(), veil).Named("Card").With(card);
    }

    public void SetName(string? name) => nameText.Text = name ?? "";

    public void SetLikes(int likes) => likesText.Text = likes.ToString(CultureInfo.InvariantCulture);

    /// <param name="share">From 0 for no veil to 1 for one that hides the look.</param>
    public void Veil(float share)
    {
        veil.Alpha = Maths.Clamp01(share);
        face.Opacity = share < 1 ? 1 : 0;
    }

    void IPressHandler.OnPointerDown(Press press)
    {
        if (Selected)
        {
            Tween.CancelAll(Node);
            grip = press.Position.X - Node.Shift.X;
            SoundManager.Instance.Play(Sound.CardClick);
        }
    }

    void IPressHandler.OnPointerUp(Press press)
    {
        Follow(press.Position);
        if (grip is not null)
        {
            grip = null;
            ReturnToInitial();
        }
    }

    protected override void OnFrame() => Follow(Pointer.Position);

    private void Follow(Vector2 pointer)
    {
        if (pointer.X - grip is not { } offset)
        {
            return;
        }

        MoveTo(offset);
        if (MathF.Abs(offset) >= DragThreshold)
        {
            (Selected, grip) = (false, null);
            OvertakeMovement();
        }
    }

    private void MoveTo(float offset) =>
        (Node.Shift, Node.Rotation) = (Node.Shift with { X = offset }, offset * RotationForEveryPointOfMovement);

    private void ReturnToInitial() => Tween.Value(Node, Node.Shift.X, 0, Seconds, MoveTo).Eased(Ease.OutBack);

    private void OvertakeMovement()
    {
        SoundManager.Instance.Play(Sound.CardSwipe);
        Tween.Value(Node, Node.Shift.X, Node.Shift.X + MathF.CopySign(FlightDistance, Node.Shift.X), Seconds, MoveTo).Then(OnDraggedAway);
    }

    /// <summary>The card's shape in one colour. A <see cref="Box"/> is kept as a raster, which is slow to draw turned or scaled.</summary>
    private sealed class Stock : Graphic
    {
        public override void Draw(Painter painter)
        {
            if (Alpha > 0)
            {
                painter.FillRect(Node.Rect, Color, Radius);
            }
        }
    }
}
