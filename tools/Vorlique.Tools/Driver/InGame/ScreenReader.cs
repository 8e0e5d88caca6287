/*
 * Answers questions about the node tree: which texts and controls show, and where a tap would
 * reach one. Searches by target start in Matches, which looks below Front for node names and label
 * texts. AimAt for a target narrows those matches and hands each to AimAt for a node, which
 * hit-tests spots until one leads back to the wanted control. Results describe the tree at the
 * moment of the call, so they go stale once the game moves on.
 */
using System.Globalization;

namespace Vorlique.Tools;

/// <summary>Where to tap a target, in window pixels, or else what is in the way.</summary>
internal readonly record struct Aim(Vector2 Point, string? Obstacle);

/// <summary>Tells what is on the screen, as a player would.</summary>
internal static class ScreenReader
{
    private const float FaintestVisible = 0.05f;

    /// <summary>The middle of a control first, then spots around it, as shares of its size.</summary>
    private static readonly Vector2[] Spots = [new(0.5f, 0.5f), new(0.5f, 0.2f), new(0.5f, 0.8f), new(0.2f, 0.5f), new(0.8f, 0.5f)];

    /// <summary>What the player faces: the whole stage, or whatever has suspended the game.</summary>
    public static Node Front => Stage.Foreground ?? Stage.Root;

    public static string[] Popups()
    {
        // Popups are recognised by node name alone, equal to the file name of a template under
        // "Popups/". The search starts at the root and not at Front, so popups behind a foreground
        // are listed too.
        var names = PopupNames().ToHashSet();
        return [.. Stage.Root.Descendants().Where(node => names.Contains(node.Name)).Select(node => node.Name)];
    }

    public static IEnumerable<string> PopupNames() =>
        Templates.Paths.Where(path => path.StartsWith("Popups/", StringComparison.Ordinal)).Select(path => Path.GetFileName(path));

    public static string[] Texts() => [.. Labels(Front).Where(label => IsVisible(label.Node)).Select(TextOf)];

    public static bool Shows(string target) => Matches(target).Any(IsVisible);

    public static bool IsVisible(Node node) => !node.VisibleRect.IsEmpty && OpacityOf(node) > FaintestVisible;

    public static IEnumerable<Label> Labels(Node under) =>
        under.FindAll<Label>().Where(label => label.IsRunning && label.Alpha > FaintestVisible && TextOf(label) != "");

    /// <summary>
    /// A null separator splits at any white space, so line breaks and runs of blanks become one
    /// blank: "Buy\n  all" reads "Buy all".
    /// </summary>
    public static string TextOf(Label label) =>
        string.Join(' ', label.PlainText.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    /// <summary>The active nodes of that name or text. Whole texts come before those that only contain it.</summary>
    public static IEnumerable<Node> Matches(string target) =>
    [
        .. Front.Descendants().Where(node => $"#{node.Name}" == target),
        .. Labels(Front)
            .Where(label => TextOf(label).Contains(target, StringComparison.Ordinal))
            .OrderBy(label => TextOf(label) != target)
            .Select(label => label.Node),
    ];

    public static Aim AimAt(string target)
    {
        var matches = Matches(target).Where(IsVisible).ToList();

        // A disabled "Buy" must not send the tap to "Buy all".
        var whole = matches.FindAll(node => node.Get<Label>() is { } label && TextOf(label) == target && ControlOf(node) is not null);
        // False sorts before true, so nodes on or inside a control come first. The sort is stable,
        // which keeps the order of Matches within each group.
        var aims = (whole is [] ? matches : whole).OrderBy(node => ControlOf(node) is null).Select(AimAt).ToList();
        // The first free aim wins; if all are blocked, the caller gets the first one's obstacle.
        return aims is [] ? new Aim(default, "it is not on screen") : aims.FirstOrDefault(aim => aim.Obstacle is null, aims[0]);
    }

    /// <summary>The controls that can be tapped now, and where.</summary>
    public static IEnumerable<(Node Node, Vector2 Point)> Controls() => Front.Descendants()
        .Where(node => IsControl(node) && IsVisible(node))
        .Select(node => (Node: node, Aim: AimAt(node)))
        .Where(control => control.Aim.Obstacle is null)
        .Select(control => (control.Node, control.Aim.Point));

    public static string Describe()
    {
        var controls = Controls().Select(control => Describe(control.Node, control.Point));
        return $"""
            scene: {Scenes.ActiveName}
            popups: {string.Join(", ", Popups())}
            texts: {string.Join(" | ", Texts())}
            controls: {string.Join(" | ", controls)}
            """;
    }

    /// <summary>
    /// The "or" belongs to the type pattern, so the component must be running whichever handler it
    /// is.
    /// </summary>
    public static bool IsControl(Node node) =>
        node.Components.Any(component => component is IClickHandler or IPressHandler && component.IsRunning);

    private static string Describe(Node control, Vector2 point)
    {
        string?[] parts =
        [
            control.Name == "" ? null : $"#{control.Name}",
            Labels(control).Select(label => $"\"{TextOf(label)}\"").FirstOrDefault(),
            string.Create(CultureInfo.InvariantCulture, $"at {point.X:0} {point.Y:0}"),
        ];
        return string.Join(' ', parts.OfType<string>());
    }

    public static Aim AimAt(Node node)
    {
        // Looks upwards first, so a label leads to the button around it; a mere container leads to
        // the first control inside it.
        if ((ControlOf(node) ?? node.Descendants().FirstOrDefault(IsControl)) is not { } control)
        {
            return new Aim(default, "it is not a control");
        }

        // A control with only a press handler yields null here and passes.
        if (control.Get<IClickHandler>() is { Interactable: false })
        {
            return new Aim(default, "it is disabled");
        }

        // A node inside the control is tried first, so that the tap lands on the text that was
        // asked for. An area at (100, 200) sized 50 by 20 is probed at (125, 210), then (125,
        // 204), and so on.
        Rect[] areas = node.IsWithin(control) ? [node.VisibleRect, control.VisibleRect] : [control.VisibleRect];
        foreach (var point in areas.Where(area => !area.IsEmpty).SelectMany(area => Spots.Select(spot => area.Min + area.Size * spot)))
        {
            // The hit may be a child of the control, so it is climbed to its own control before
            // comparing.
            if (ControlOf(Pointer.HitTest(point)) == control)
            {
                return new Aim(Runtime.Current.ToWindow(point), null);
            }
        }

        var cover = Pointer.HitTest(control.VisibleRect.Center);
        return new Aim(default, cover is null ? "it takes no input" : $"it is covered by {cover}");
    }

    private static Node? ControlOf(Node? node) => node is null || IsControl(node) ? node : ControlOf(node.Parent);

    /// <summary>
    /// Opacity multiplies up to the root: two parents at 0.2 leave 0.04, which IsVisible counts as
    /// hidden.
    /// </summary>
    private static float OpacityOf(Node? node) => node is null ? 1 : node.Opacity * OpacityOf(node.Parent);
}
