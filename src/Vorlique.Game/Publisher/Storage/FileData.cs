namespace Vorlique.Game.Publisher;

public enum FileTaskCode
{
    NotCompleted,
    Success,
    FileNotFound,
    Error,
}

public delegate void OnFileSavedCallback(FileTaskCode code);

public delegate void OnFileReadCallback(FileTaskCode code, string text);

/// <summary>How one file operation ended. The contents are the text that was read or written, or what went wrong.</summary>
public sealed record FileData(string path, string contents, FileTaskCode code = FileTaskCode.Success);
