namespace Vorlique.Engine;

/// <summary>Sparkles, confetti and flying coins. It has its own source of chance, so it never changes what the game draws by lot.</summary>
public sealed class ParticleEmitter(params Picture[] pictures) : Graphic
{
    private readonly List<Particle> particles = [];
    private readonly Random chance = new(unchecked((int)Clock.FrameCount));
    private float owed;

    /// <summary>Particles a second while <see cref="Emitting"/>. They start anywhere in the node's rectangle.</summary>
    public float Rate { get; set; } = 20;

    public bool Emitting { get; set; }
    public (float Min, float Max) Life { get; set; } = (0.6f, 1.1f);
    public (float Min, float Max) Speed { get; set; } = (200, 600);

    /// <summary>Degrees, anticlockwise from the right.</summary>
    public (float Min, float Max) Direction { get; set; } = (0, 360);

    /// <summary>The greatest turning speed, in degrees a second.</summary>
    public float Spin { get; set; } = 180;

    public (float Min, float Max) Size { get; set; } = (32, 64);
    public IReadOnlyList<Color> Colors { get; set; } = [Color.White];
    public Vector2 Gravity { get; set; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    public float Drag { get; set; } = 1.5f;

    /// <summary>A point on the stage that every particle is drawn to and reaches at the end of its life.</summary>
    public Vector2? Target { get; set; }

    public void Burst(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Roll(Direction)));
            particles.Add(new Particle
            {
                Position = Node.Rect.Min + Node.Size * new Vector2(chance.NextSingle(), chance.NextSingle()),
                Velocity = new Vector2(cos, sin) * Roll(Speed),
                Life = Roll(Life),
                Size = Roll(Size),
                Spin = Roll((-Spin, Spin)),
                Picture = pictures[chance.Next(pictures.Length)],
                Color = Colors[chance.Next(Colors.Count)],
            });
        }
    }

    public override void Draw(Painter painter)
    {
        // One raster serves every particle: each is the largest one scaled down.
        var area = Rect.Around(Vector2.Zero, new Vector2(Size.Max));
        var target = Target is { } point ? Node.WorldToLocal(point) : (Vector2?)null;
        foreach (var particle in particles)
        {
            var progress = particle.Age / particle.Life;
            var position = target is { } end ? Vector2.Lerp(particle.Position, end, Ease.InCubic.Evaluate(progress)) : particle.Position;
            var grown = Maths.Clamp01(progress * 8);
            var left = Maths.Clamp01((1 - progress) * (target is null ? 3 : 16));
            using var scope = painter.Transform(position, particle.Spin * particle.Age, grown * particle.Size / Size.Max);
            var tall = area.Height * particle.Picture.Size.Y / particle.Picture.Size.X;
            var tint = (Color * particle.Color).WithAlpha(Alpha * left);
            painter.DrawPicture(particle.Picture, area with { Y = -tall / 2, Height = tall }, tint);
        }
    }

    protected override void OnFrame()
    {
        owed += Emitting ? Rate * Clock.Delta : 0;
        Burst((int)owed);
        owed %= 1;
        foreach (ref var particle in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(particles))
        {
            particle.Age += Clock.Delta;
            particle.Velocity = particle.Velocity * MathF.Exp(-Drag * Clock.Delta) + Gravity * Clock.Delta;
            particle.Position += particle.Velocity * Clock.Delta;
        }

        particles.RemoveAll(static particle => particle.Age >= particle.Life);
    }

    protected override void OnDisable() => particles.Clear();

    private float Roll((float Min, float Max) range) => float.Lerp(range.Min, range.Max, chance.NextSingle());

    private record struct Particle(
        Vector2 Position, Vector2 Velocity, float Age, float Life, float Size, float Spin, Picture Picture, Color Color);
}
