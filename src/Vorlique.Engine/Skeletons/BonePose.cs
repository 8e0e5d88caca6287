namespace Vorlique.Engine;

/// <summary>How far a bone is from rest: a shift in model units, a clockwise turn in degrees, and growth (0 keeps the size).</summary>
public readonly record struct BonePose(float X = 0, float Y = 0, float Turn = 0, float GrowX = 0, float GrowY = 0)
{
    public static BonePose operator +(BonePose a, BonePose b) =>
        new(a.X + b.X, a.Y + b.Y, a.Turn + b.Turn, a.GrowX + b.GrowX, a.GrowY + b.GrowY);

    public static BonePose operator *(BonePose pose, float share) =>
        new(pose.X * share, pose.Y * share, pose.Turn * share, pose.GrowX * share, pose.GrowY * share);

    internal Matrix3x2 About(Vector2 pivot) =>
        Matrix3x2.CreateScale(1 + GrowX, 1 + GrowY, pivot)
        * Matrix3x2.CreateRotation(float.DegreesToRadians(Turn), pivot)
        * Matrix3x2.CreateTranslation(X, Y);
}
