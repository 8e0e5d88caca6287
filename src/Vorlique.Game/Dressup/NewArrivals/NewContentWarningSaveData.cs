using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

public sealed class NewContentWarningSaveData : SaveData
{
    public bool shown;
}
