/*
 * Wraps a saved record, whose key is the id written the same way in every language, and tells
 * listeners when the number changes.
 */
using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>One saved whole number. Its id shares the space of the catalogue's ids.</summary>
public sealed class IntVariableObject(int id, int defaultValue = 1) : IIdentifiable
{
    private readonly SavedRecord<IntSaveData> record = new(id.ToString(CultureInfo.InvariantCulture), () => new() { value = defaultValue });

    public event Action<int>? OnValueChanged;

    public int Id => id;

    public bool Loaded => FileDatabase.Loaded;

    public int Value
    {
        get => record.Data.value;
        set
        {
            // Setting the same number neither changes the record nor raises the event.
            if (value != Value)
            {
                record.Change(data => data.value = value);
                // Raised after the change, so listeners that read Value get the new number.
                OnValueChanged?.Invoke(value);
            }
        }
    }
}
