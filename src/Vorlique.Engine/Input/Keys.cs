namespace Vorlique.Engine;

/// <summary>The keys that editing text needs; the host maps its shortcuts onto the last four.</summary>
public enum Key
{
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    Tab,
    Enter,
    Escape,
    SelectAll,
    Cut,
    Copy,
    Paste,
}

public enum Cursor
{
    Arrow,
    Hand,
    Text,
}
