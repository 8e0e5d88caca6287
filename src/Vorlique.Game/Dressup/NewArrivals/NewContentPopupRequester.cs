using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>The notice of a new app version. It is switched off; what remains is to drop the record that earlier versions kept.</summary>
public static class NewContentPopupRequester
{
    private const string OldID = "newContentWarning";

    public static Node BuildPopup() =>
        new AlertPopup().Build(Icons.Sparkles, "What's New", "Vorlique has been updated with new things to wear and do. Enjoy!");

    public static void RemoveOldRecord()
    {
        var id = OldID + GameHost.Current.AppVersion;
        if (FileDatabase.GetEntry(id) is NewContentWarningSaveData)
        {
            FileDatabase.RemoveEntry(id);
        }
    }
}
