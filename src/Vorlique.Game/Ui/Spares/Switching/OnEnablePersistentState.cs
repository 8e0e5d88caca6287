using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Runs one of two actions whenever it is enabled, chosen by a flag in the save.</summary>
public sealed class OnEnablePersistentState(string uniqueSaveID, Action? onStateTrue, Action? onStateFalse) : Component
{
    private readonly SavedRecord<BoolSaveData> record = new(uniqueSaveID);

    public void SetState(bool state) => record.Change(data => data.value = state);

    protected override void OnEnable() => (record.Data.value ? onStateTrue : onStateFalse)?.Invoke();
}
