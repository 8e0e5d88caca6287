using System.Globalization;
using Vorlique.Game.Ui;
using static Vorlique.Game.Publisher.IntegrationTestResult;

namespace Vorlique.Game.Publisher;

/// <summary>One row for each integration test, in the colour of its outcome. A tap shows its checks.</summary>
public sealed class ContentIntegrationTest : Component
{
    private static readonly Dictionary<Result, Color> log_colors = new()
    {
        [Result.Succeeded] = new(0, 1, 0),
        [Result.Failed] = new(1, 0, 0),
        [Result.Warning] = new(1, 0.92f, 0.016f),
    };

    private readonly List<Entry> entries = [];
    private ScrollView scroll = null!;
    private Node rows = null!;
    private Label status = null!;
    private bool opening;

    public static Node Build()
    {
        var tab = new ContentIntegrationTest();
        return Kit.Column(16, Kit.Subheading().Bind(out tab.status), ConsoleKit.List(out tab.rows).Flexible().Bind(out tab.scroll)).With(tab);
    }

    protected override void OnEnable() => opening = true;

    protected override void OnFrame()
    {
        if (IntegrationTestController.instance is not { } controller)
        {
            return;
        }

        status.Text = controller.all_tests_passed
            ? "All integration tests passed"
            : string.Create(CultureInfo.InvariantCulture, $"Time till next attempt: {controller.timer:0.00}");
        var follows = opening || (entries.Count < controller.Outcomes.Count && ConsoleKit.IsAtEnd(scroll));
        foreach (var (index, outcome) in controller.Outcomes.Index())
        {
            var entry = entries.ElementAtOrDefault(index) ?? AddEntry();
            entry.Label.Text = string.Join('\n', outcome.Take(entry.ShowsFull ? outcome.Count : 1).Select(GetTextWithColor));
        }

        if (follows)
        {
            Node.LayoutNow();
            scroll.NormalizedPosition = 0;
        }

        opening = false;
    }

    private static string GetTextWithColor(IntegrationTestResult line) => Markup.Colored(Markup.Escape(line.text), log_colors[line.result]);

    // Signal colours need a dark ground.
    private Entry AddEntry()
    {
        var text = Kit.Text("", Theme.Small).AlignedLeft().Flexible();
        var entry = new Entry(text.Get<Label>()!);
        rows.AddChild(ConsoleKit.Strip(text).Filled(Theme.Ink.Darker(0.7f), Theme.Gap).With(new Button(() => entry.ShowsFull ^= true)));
        entries.Add(entry);
        return entry;
    }

    private sealed record Entry(Label Label)
    {
        public bool ShowsFull { get; set; }
    }
}
