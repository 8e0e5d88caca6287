/*
 * Keeps one entry's row current from frame to frame. Build fills the view fields and has to come
 * before Setup, which ties the row to an entry through an EntryWatch. From then on OnFrame calls
 * PerformUpdate, which reads the watch and switches between the countdown and the results text,
 * while a tap goes to the same watch.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Competition.CompetitionCompletionStatus;

namespace Vorlique.Game.Competition;

/// <summary>The row of one entry: a countdown that offers a skip, and then the way to the results.</summary>
public class CompetitionNotificationTracker : NotificationTracker
{
    private Image picture = null!;
    private Label competitionName = null!;
    private Label competitionTimeLeft = null!;
    private Slider fill = null!;
    private Node checkResultsText = null!;
    private Node skipMarker = null!;
    /// <summary>
    /// Null until Setup has run; updates and taps do nothing until then.
    /// </summary>
    private EntryWatch? watch;
    private CompetitionCompletionStatus previousStatus;

    public CompetitionObject? Competition => watch?.Competition;

    public static Node Build() => Build(new CompetitionNotificationTracker(), line: null);

    public virtual void Setup(CompetitionObject competition, CompetitionEntrySaveData entry, CityObject? city)
    {
        // Setting up the same entry again keeps the present watch and skips the texts and picture.
        if (watch?.Entry == entry)
        {
            return;
        }

        watch = new EntryWatch(competition, entry);
        competitionName.Text = city is null ? competition.Name : $"{city.Name} - {competition.Name}";
        picture.ShowCounted(competition.Sprite);
        PerformUpdate();
    }

    public void PerformUpdate()
    {
        // Without a watch, or once the entry's status is None, the row keeps what it last showed.
        if (watch is not { Status: not None and var status })
        {
            return;
        }

        competitionTimeLeft.Text = watch.TimeText;
        // The time text is written even without server time, but the bar, markers and sound wait
        // for it. previousStatus waits too, so an end that falls in such a gap is still noticed
        // afterwards.
        if (!MultiplayerController.ServerTimeAvailable)
        {
            return;
        }

        fill.Value = watch.Progress;
        skipMarker.Active = watch.OffersSkip;
        competitionTimeLeft.Node.Active = status == Entered;
        checkResultsText.Active = status == Completed;
        // Only the step from Entered to Completed plays the sound; the next frame compares
        // Completed with Completed and stays silent.
        if ((previousStatus, status) is (Entered, Completed))
        {
            SoundManager.Instance.PlaySound("NotificationCompetitionEnd");
        }

        previousStatus = status;
    }

    /// <param name="line">Stands under the competition's name.</param>
    protected static Node Build(CompetitionNotificationTracker row, Node? line)
    {
        var card = row.BuildCard(
            Kit.Art(null, Fit.Cover, 16).Square(IconSize).Bind(out row.picture),
            out row.competitionName,
            out row.competitionTimeLeft,
            row.OnButtonClick,
            Kit.Emblem(Icons.Skip, 64, Theme.DeepLilac, Theme.PaleLilac).Named("Skip").As(out row.skipMarker));
        row.competitionName.Node.Parent!.Holding(
            Kit.Text("Tap to check results", Theme.SmallStrong, Theme.DeepRose).AlignedLeft().As(out row.checkResultsText),
            Kit.Bar(height: 8).Bind(out row.fill));
        if (line is not null)
        {
            row.competitionName.Node.Parent!.Holding(line);
            line.SiblingIndex = 1;
        }

        return card;
    }

    protected override void OnFrame() => PerformUpdate();

    private void OnButtonClick()
    {
        if (watch is not null)
        {
            EventManager.CompetitionNotificationClicked(watch.Competition);
            watch.CheckResults();
        }
    }
}
