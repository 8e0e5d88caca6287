/*
 * The record that NewContentPopupRequester looks up under an id ending in the app version, only to
 * remove it.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Dressup;

public sealed class NewContentWarningSaveData : SaveData
{
    public bool shown;
}
