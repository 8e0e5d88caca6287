using System.Net;
using System.Text.RegularExpressions;

namespace Vorlique.Game.Ads;

public enum PageBlockKind
{
    Paragraph,
    Heading,
    ListItem,
}

public sealed record PageBlock(PageBlockKind Kind, string Text);

/// <summary>Reduces a web page to its headings, paragraphs and list items. Nothing in the page is run or fetched.</summary>
public static partial class PageText
{
    private const RegexOptions Html = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.Singleline;

    [GeneratedRegex(@"<!--.*?(-->|$)|<(head|script|style)\b.*?(</\2>|$)", Html)]
    private static partial Regex Invisible { get; }

    [GeneratedRegex(@"<(/?(?:h[1-6]|p|li|div|br|tr))\b[^<>]*>", Html)]
    private static partial Regex BlockTag { get; }

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex AnyTag { get; }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks { get; }

    public static List<PageBlock> Parse(string html) =>
    [
        // Splitting keeps the captured names, so the pieces alternate between a tag and the text after it.
        .. BlockTag.Split(Invisible.Replace(html, ""))
            .Prepend("p")
            .Chunk(2)
            .Select(piece => new PageBlock(KindOf(piece[0]), PlainText(piece[1])))
            .Where(block => block.Text.Length > 0),
    ];

    private static PageBlockKind KindOf(string tag) => tag.ToLowerInvariant() switch
    {
        ['h', _] => PageBlockKind.Heading,
        "li" => PageBlockKind.ListItem,
        _ => PageBlockKind.Paragraph,
    };

    private static string PlainText(string html) => Blanks.Replace(WebUtility.HtmlDecode(AnyTag.Replace(html, "")), " ").Trim();
}
