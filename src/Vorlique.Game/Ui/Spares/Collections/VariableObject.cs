namespace Vorlique.Game.Ui;

/// <summary>One designer-set value that several screens share. It is not saved.</summary>
public class VariableObject<T>(T value)
{
    public T Value => value;
}

public sealed class ColorVariableObject(Color value) : VariableObject<Color>(value);
