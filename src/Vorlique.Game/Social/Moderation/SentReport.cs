using Vorlique.Game.Online;

namespace Vorlique.Game.Social;

/// <summary>A report on its way to the operators. It counts once they have it.</summary>
public sealed class SentReport : Outgoing
{
    public string reportedUID = "";
    public string key = "";
    public PlayerReport report = new();

    public override bool NeedsUpload => false;

    public override Task Send() => PlayerFeedback.ReportsAbout(reportedUID).Child(key).Once(id).SetRecordAsync(report);

    public override void OnDone() => PlayerFeedback.NoteReported(report);
}
