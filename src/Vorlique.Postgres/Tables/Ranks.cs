namespace Vorlique.Postgres;

/// <summary>The rows of the child indexes. Each is written under the lock of the write that it follows.</summary>
internal sealed class Ranks(IStorage storage, Pipeline pipeline) : ChildIndexes(storage)
{
    protected override void Put(NodePath child, string field, DataValue value)
    {
        Remove(child, field);
        pipeline.Run("INSERT INTO ranks VALUES ($1, $2, $3)", child, field, ChildQuery.PlaceOf(child.Parent, field, new(value, child.Key)));
    }

    protected override void Remove(NodePath child, string field) =>
        pipeline.Run("DELETE FROM ranks WHERE same(child, $1) AND field = $2", child, field);

    protected override void RemoveInside(NodePath node) => pipeline.Run("DELETE FROM ranks WHERE inside(child, $1) AND child <> $1", node);
}
