namespace Vorlique.Engine;

public enum FontWeight
{
    Regular,
    SemiBold,
    Bold,
    ExtraBold,
}

/// <summary>The size, in units, and the face of a text.</summary>
public readonly record struct TextStyle(float Size, FontWeight Weight = FontWeight.Regular, bool Italic = false);
