namespace Vorlique.Engine;

/// <summary>A layer of the figure. Slots are painted in the order of their indices.</summary>
public sealed record Slot(int Index, string Name, Field Field);

/// <summary>
/// A way of bending the drawing: its bones, from the tip to the root, and the size of its mesh's cells.
/// All layers of one field bend alike, which is why skin cannot slip out from under cloth.
/// </summary>
public sealed record Field(string Name, IReadOnlyList<Bone> Bones, Vector2 Cell);
