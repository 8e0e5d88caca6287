namespace Vorlique.Game.Economy;

/// <summary>
/// The turning of the prize wheel, apart from its picture. Segments lie clockwise and a spin turns the wheel clockwise, so the
/// arrow passes them in falling order. Every boundary is ticked, however long a frame takes.
/// </summary>
public sealed class WheelMotion(Func<float, float, float> randomBetween)
{
    public const int SegmentCount = 16;
    public const float SegmentAngle = 360f / SegmentCount;

    private const float ButtonSpeed = 620;
    private const float SpeedUpSeconds = 0.7f;
    private const float ButtonSeconds = 3;
    private const float SlowestFlick = 380;
    private const float FastestFlick = 900;
    private const float FlickSeconds = 2.6f;
    private const float FirstTickAfter = 2.4f;

    private static readonly Curve Slowing = Curve.Linear((0, 1), (0.4f, 0.68f), (0.7f, 0.38f), (0.88f, 0.17f), (0.96f, 0.07f), (1, 0.04f));

    private float degreesToTick = FirstTickAfter;
    private float topSpeed;
    private float rampSeconds;
    private float phaseSeconds;
    private float time;
    private float extraDegrees;
    private float targetDegrees;
    private float turnedDegrees;
    private float creepDegrees;
    private int targetSegment;

    public enum Phase
    {
        Resting,
        Running,
        Slowing,
        Creeping,
    }

    /// <summary>Raised as the arrow passes a boundary, with the speed; a negative one when the wheel is turned back by hand.</summary>
    public event Action<float>? Ticked;

    public Phase Current { get; private set; }

    public int SegmentUnderArrow { get; private set; }

    /// <summary>Degrees a second, clockwise.</summary>
    public float Speed { get; private set; }

    /// <summary>The wheel's rotation in degrees, anticlockwise.</summary>
    public float Angle => SegmentUnderArrow * SegmentAngle + degreesToTick - SegmentAngle / 2;

    /// <summary>Starts a spin of fixed strength that comes to rest on a segment.</summary>
    public void SpinByButton(int segment) => Start(ButtonSpeed, SpeedUpSeconds, ButtonSeconds, extraTurns: 1, segment);

    public void SpinByFlick(float flickSpeed, int segment)
    {
        var seconds = FlickSeconds + Maths.Lerp(-2.5f, 2, Maths.InverseLerp(SlowestFlick, FastestFlick, flickSpeed));
        Start(Math.Clamp(flickSpeed, SlowestFlick, FastestFlick), ramp: 0, seconds, extraTurns: (int)FlickSeconds, segment);
    }

    /// <summary>Turns the wheel clockwise, or back for negative degrees.</summary>
    public void Turn(float degrees)
    {
        degreesToTick -= degrees;
        while (degreesToTick is <= 0 or > SegmentAngle)
        {
            var step = degreesToTick <= 0 ? -1 : 1;
            degreesToTick -= step * SegmentAngle;
            SegmentUnderArrow = (SegmentUnderArrow + step + SegmentCount) % SegmentCount;
            Ticked?.Invoke(Current == Phase.Resting ? -step * ButtonSpeed : Speed);
        }
    }

    public void Advance(float seconds)
    {
        switch (Current)
        {
            case Phase.Running:
                RunAtSpeed(seconds);
                break;
            case Phase.Slowing:
                SlowDown(seconds);
                break;
            case Phase.Creeping:
                Creep(seconds);
                break;
        }
    }

    private void Start(float speed, float ramp, float seconds, int extraTurns, int segment)
    {
        (topSpeed, rampSeconds, extraDegrees, targetSegment) = (speed, ramp, 360 * extraTurns, segment);
        Enter(Phase.Running, seconds);
    }

    private void Enter(Phase phase, float seconds = 0) => (Current, phaseSeconds, time) = (phase, seconds, 0);

    private void RunAtSpeed(float seconds)
    {
        Speed = time < rampSeconds ? topSpeed * time / rampSeconds : topSpeed;
        Turn(Speed * seconds);
        time += seconds;
        if (time >= phaseSeconds)
        {
            BeginSlowing();
        }
    }

    private void BeginSlowing()
    {
        var degrees = Angle - targetSegment * SegmentAngle + randomBetween(-5, 5);
        degrees += degrees < 0 ? 360 : 0;
        degrees += degrees < 90 && SlowestFlick < 0.85f * topSpeed ? 360 : 0;
        (targetDegrees, turnedDegrees, Speed) = (degrees + extraDegrees, 0, topSpeed);
        Enter(Phase.Slowing);
    }

    // The speed changes only at a boundary, so the frame is cut there.
    private void SlowDown(float seconds)
    {
        while (Speed * seconds >= degreesToTick)
        {
            seconds -= degreesToTick / Speed;
            turnedDegrees += degreesToTick;
            Turn(degreesToTick);
            if (SegmentUnderArrow == targetSegment && targetDegrees - turnedDegrees < 300)
            {
                Speed = randomBetween(8, 18);
                Enter(Phase.Creeping, randomBetween(1.5f, 2.5f));
                creepDegrees = Math.Min(Speed * phaseSeconds / 2, SegmentAngle - FirstTickAfter);
                return;
            }

            Speed = topSpeed * Slowing.Evaluate(turnedDegrees / targetDegrees);
        }

        turnedDegrees += Speed * seconds;
        Turn(Speed * seconds);
    }

    private void Creep(float seconds)
    {
        time = Math.Min(time + seconds, phaseSeconds);
        degreesToTick = SegmentAngle - creepDegrees * Ease.OutQuad.Evaluate(time / phaseSeconds);
        Speed = 2 * creepDegrees / phaseSeconds * (1 - time / phaseSeconds);
        if (time >= phaseSeconds)
        {
            Enter(Phase.Resting);
        }
    }
}
