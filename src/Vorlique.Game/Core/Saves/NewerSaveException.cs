namespace Vorlique.Game.Core;

/// <summary>A save file is whole, but holds something that only a later build of the game knows.</summary>
public sealed class NewerSaveException(string file, Exception cause) : Exception($"{file} comes from a later build. {cause.Message}", cause)
{
    public string File => file;
}
