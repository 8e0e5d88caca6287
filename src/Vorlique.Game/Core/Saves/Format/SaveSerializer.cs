namespace Vorlique.Game.Core;

/// <summary>Turns a save map into an MS-NRBF message and back. Equal records always give equal bytes.</summary>
public static class SaveSerializer
{
    /// <summary>No honest save comes near this size.</summary>
    public const int MaxBytes = 32 * 1024 * 1024;

    public static byte[] Serialize(Dictionary<string, SaveData> records) => NrbfWriter.Write(records);

    /// <summary>Whether <see cref="Deserialize"/> failed at a record class that this build does not have.</summary>
    public static bool MetUnknownClass(Exception error) => error is InvalidDataException { InnerException: TypeLoadException };

    /// <summary>Reads one message and ignores what follows it. Null when it holds something other than a save map.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged, too large, or name a class that is not allowed.</exception>
    public static Dictionary<string, SaveData>? Deserialize(byte[] bytes)
    {
        if (bytes.Length > MaxBytes)
        {
            throw new InvalidDataException("The save is too large.");
        }
        try
        {
            return NrbfReader.ReadMap<string, SaveData>(bytes);
        }
        catch (Exception error) when (error is not InvalidDataException)
        {
            // Damaged bytes make the decoder fail in a dozen ways, which all mean the same to a caller.
            throw new InvalidDataException($"The save cannot be read: {error.Message}", error);
        }
    }
}
