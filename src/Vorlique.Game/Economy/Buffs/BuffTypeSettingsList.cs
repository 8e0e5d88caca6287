/*
 * Looks up a buff's setting by its type or by the reward that starts it. The JSON is read on first
 * use and kept; callers must allow for null.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>The table of the four buffs.</summary>
public sealed class BuffTypeSettingsList(IEnumerable<BuffTypeSetting> settings) : ReferenceList<BuffTypeSetting>(settings)
{
    public static BuffTypeSettingsList Instance => field ??= new(Content.Read<BuffTypeSetting[]>("economy/buffs.json"));

    public BuffTypeSetting? Of(BuffType type) => Find(setting => setting.BuffType == type);

    public BuffTypeSetting? Of(RewardType type) => Find(setting => setting.RewardType == type);
}
