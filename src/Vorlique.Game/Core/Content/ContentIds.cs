namespace Vorlique.Game.Core;

/// <summary>
/// The one id space of all content that has a save record. Records are stored under the bare id, so two owners of an id would
/// wipe each other's.
/// </summary>
public static class ContentIds
{
    private static readonly Dictionary<int, string> Owners = [];

    /// <summary>Takes an id for the record at that field of that file, or refuses it by naming both owners.</summary>
    public static int Claim(int id, string file, string field)
    {
        ContentException.Unless(id > 0, file, field, "an id is above 0");
        var place = $"{file}, {field}";
        if (!Owners.TryAdd(id, place) && Owners[id] != place)
        {
            throw new ContentException(file, field, $"the id {id} is taken by {Owners[id]}");
        }

        return id;
    }
}
