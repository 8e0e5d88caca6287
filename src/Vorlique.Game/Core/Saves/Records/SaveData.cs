namespace Vorlique.Game.Core;

/// <summary>Base of every save record. A record's class name and public fields are a stored format: never rename them.</summary>
public class SaveData
{
    public string typeName = "";
}

public class BoolSaveData : SaveData
{
    public bool value;
}

public class IntSaveData : SaveData
{
    public int value;
}

public class StringSaveData : SaveData
{
    public string value = "";
}
