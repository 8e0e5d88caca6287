using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>
/// Stands a model in front of a background, in a rectangle of any shape: she is always whole, the background always covers it,
/// and her soles stay on its floor.
/// </summary>
public sealed class LookStage : Component
{
    // All in the units of a background picture.
    private const float FloorHeight = 280;
    private const float FigureHeight = 1340;
    private const float SpareHeadroom = 20;
    private const float SeamOverlap = 4;

    /// <summary>The background reaches a little past the stage: on a tilted card, one with no edge in view is drawn faster.</summary>
    private const float Bleed = 1.01f;

    private static readonly Vector2 BackgroundSize = new(1080, 1920);
    private static readonly Vector2 RoomNeeded = new(600, 1580);
    private static readonly Vector2 DrawingSize = new(757, 1514);
    private static readonly Vector2 ShadowSize = new(340, 84);
    private static readonly Vector2 CastShadowSize = new(760, 150);

    /// <summary>The floor is seen from above, so the middle of her feet lies higher than the tips of her toes.</summary>
    private static readonly Vector2 FootprintOffset = new(8, 24);

    private static readonly Vector2 StandingSpot = new(0.5f, FloorHeight / BackgroundSize.Y);

    /// <summary>Where her soles are in her drawing.</summary>
    private static readonly Vector2 Soles = new(0.5f, 0.0495f);

    private readonly Image backdrop = new(fit: Fit.Stretch);
    private readonly Node shadow = Kit.Art(Picture.Load("art/effects/glow"), Fit.Stretch).Tinted(Theme.Ink.WithAlpha(0.35f));
    private readonly Node floor = new("Floor");
    private readonly Node castShadow = Kit.Art(Picture.Load("art/effects/glow"), Fit.Stretch).Tinted(Theme.Ink.WithAlpha(0.35f));
    private readonly Node figure;

    private LookStage(Mavette model) => figure = model.CreateNode();

    /// <summary>How far below the middle of a stage that she fills her soles are, as a share of its height.</summary>
    public static float SolesBelowMiddle => (FigureHeight / 2 + SpareHeadroom) / RoomNeeded.Y;

    /// <summary>None leaves her on whatever lies behind the stage.</summary>
    public BackgroundObject? Background
    {
        get;
        set
        {
            field = value;
            backdrop.ShowCounted(value?.Sprite);
            backdrop.Enabled = value is not null;
        }
    }

    /// <summary>The edges that she keeps clear of, where bars and panels lie over the stage. The background still fills them.</summary>
    public Insets Margin
    {
        get;
        set
        {
            field = value;
            OnResized();
        }
    }

    public static Node Build(Mavette model, out LookStage stage)
    {
        stage = new LookStage(model);
        return new Node("Look").Clipped().Holding(
            stage.floor.With(new FloorExtension(stage.backdrop)).At(Anchor.BottomLeft).Set(node => node.Pivot = Anchor.Bottom),
            new Node("Background").With(stage.backdrop).At(Anchor.BottomLeft).Set(node => node.Pivot = StandingSpot),
            stage.shadow.CenteredOn(Anchor.BottomLeft),
            stage.castShadow.CenteredOn(Anchor.BottomLeft).Set(node => (node.Pivot, node.Rotation) = (new(0.2f, 0.5f), 12)),
            stage.figure.At(Anchor.BottomLeft).Set(node => node.Pivot = Soles)).With(stage).With(new SettingsLoader(stage.castShadow));
    }

    protected override void OnEnable() => OnResized();

    protected override void OnResized()
    {
        var size = Node.Size;
        var room = Vector2.Max(Vector2.Zero, size - new Vector2(Margin.Horizontal, Margin.Vertical));
        var scale = MathF.Min(room.X / RoomNeeded.X, room.Y / RoomNeeded.Y);
        var soles = new Vector2(Margin.Left + room.X / 2, Margin.Bottom + (room.Y - FigureHeight * scale) / 2 - SpareHeadroom * scale);
        Place(figure, soles, DrawingSize * scale);
        var footprint = soles + FootprintOffset * scale;
        Place(shadow, footprint, ShadowSize * scale);
        Place(castShadow, footprint, CastShadowSize * scale);

        var across = MathF.Max(soles.X, size.X - soles.X) / (BackgroundSize.X / 2);
        var above = (size.Y - soles.Y) / (BackgroundSize.Y - FloorHeight);
        var below = (soles.Y - Margin.Bottom) / FloorHeight;
        var cover = MathF.Max(scale, Bleed * MathF.Max(across, MathF.Max(above, below)));
        Place(backdrop.Node, soles, BackgroundSize * cover);

        var uncovered = soles.Y - FloorHeight * cover;
        Place(floor, soles with { Y = 0 }, new Vector2(BackgroundSize.X * cover, uncovered > 1 ? uncovered + SeamOverlap : 0));
    }

    private static void Place(Node node, Vector2 position, Vector2 size) => (node.Position, node.SizeDelta) = (position, size);
}
