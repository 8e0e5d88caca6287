/*
 * Carries three public floats as a record field, taking them from a Vector3 and building one again
 * in Get.
 */
namespace Vorlique.Game.Core;

/// <summary>A vector inside a save record.</summary>
public struct SerializableVector3(float x, float y, float z)
{
    public float x = x;
    public float y = y;
    public float z = z;

    public SerializableVector3(Vector3 vector) : this(vector.X, vector.Y, vector.Z)
    {
    }

    public readonly Vector3 Get() => new(x, y, z);
}
