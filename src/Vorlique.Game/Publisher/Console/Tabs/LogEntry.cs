/*
 * Builds a tappable row that shows a log line short or in full and can copy it. Build creates the
 * entry, lets the kit fill its label and pill, sets the first state and wires the button that
 * flips showsFull through Show. A copy changes the pill until a delayed OfferCopy puts it back.
 */
using Microsoft.Extensions.Logging;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Publisher;

/// <summary>One row of a text tab: its first line, or all of it after a tap.</summary>
public sealed class LogEntry(LogLine line) : SingleTweenEffect
{
    private const float CopiedSeconds = 3;

    private Label text = null!;
    private StatePill copy = null!;
    private bool showsFull;

    public static Node Build(LogLine line)
    {
        var entry = new LogEntry(line);
        var row = ConsoleKit.Strip(
            ConsoleKit.Text(out entry.text).Tinted(ColorOf(line.Level)).Flexible(),
            StatePill.Build("Copy", entry.CopyToClipboard, out entry.copy));
        entry.Show(line.StartsOpen);
        entry.OfferCopy();
        // Decided once, as the row is built: a line without a service shows, and one with a
        // service needs it both activated and in test mode.
        row.Active = line.Service is not { } service
            || (SDKDebug.activated_debug_services.Contains(service) && SDKDebug.IsServiceInTestMode(service));
        return row.Named(nameof(LogEntry)).With(new Button(() => entry.Show(!entry.showsFull))).With(entry);
    }

    private static Color ColorOf(LogLevel level) => level switch
    {
        LogLevel.Error => Theme.DeepRose,
        LogLevel.Warning => Theme.DeepGold,
        _ => Theme.Ink,
    };

    private void Show(bool full) => (showsFull, text.Text) = (full, full ? line.full_text.TrimEnd() : line.short_text);

    private void OfferCopy() => copy.Show("Copy", Theme.White, Theme.DeepLilac);

    private void CopyToClipboard()
    {
        Device.Clipboard = line.full_text;
        copy.Show("Coppied!", Theme.PaleMint, Theme.DeepMint);
        Play(Tween.Delay(Node, CopiedSeconds, OfferCopy));
    }
}
