/*
 * Loads an SVG drawing and cuts it into documents that each stand alone with one top-level group.
 * The constructor indexes the elements below the root by id, and both the entry lookups and the
 * search for references rely on that index. Extract follows the references out of a group, gathers
 * what they reach into one defs element and can swap the cloth grey for another design's print.
 * Malformed XML, repeated ids, unnamed groups and dangling references end in a ContentException.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Vorlique.Engine;

/// <summary>An SVG file in model space whose top-level groups are the entries of a skin.</summary>
internal sealed partial class Design
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly XElement root;
    private readonly Dictionary<string, XElement> elementsById = [];

    public Design(string file)
    {
        File = file;
        Name = Path.GetFileNameWithoutExtension(file);
        try
        {
            root = XElement.Parse(Content.ReadText(file));
        }
        catch (XmlException exception)
        {
            throw new ContentException(file, null, exception.Message);
        }

        foreach (var element in root.Descendants())
        {
            if (IdOf(element) is { } id && !elementsById.TryAdd(id, element))
            {
                throw new ContentException(file, id, "the id is used twice");
            }
        }

        Entries = [.. root.Elements(Svg + "g").Select(group => IdOf(group) ?? throw new ContentException(file, "g", "it has no id"))];
    }

    public string File { get; }

    public string Name { get; }

    public IReadOnlyList<string> Entries { get; }

    /// <summary>An attribute of the whole drawing, if it has it.</summary>
    public string? Text(string attribute) => root.Attribute(attribute)?.Value;

    /// <summary>The words of an attribute of the whole drawing.</summary>
    public string[] Words(string attribute) => Words(root, attribute);

    /// <summary>The words of an attribute of one entry.</summary>
    public string[] Words(string entry, string attribute) => Words(elementsById[entry], attribute);

    /// <summary>A document holding one entry and only the definitions it needs, which keeps it quick to parse.</summary>
    public string Extract(string entry, Design? print)
    {
        var group = elementsById[entry];
        var needed = new HashSet<XElement>();
        CollectReferences(group, needed);
        // A definition inside the group or inside another needed element already comes along with
        // it; listing it again would put its id in the document twice.
        var definitions = needed.Where(element => !element.Ancestors().Any(parent => parent == group || needed.Contains(parent)));
        // LINQ to XML copies elements that already have a parent, so the fills changed below
        // belong to the copy and the loaded drawing stays as it was.
        var document = new XElement(Svg + "svg", root.Attributes(), new XElement(Svg + "defs", definitions), group);
        if (print is not null)
        {
            foreach (var fill in document.Descendants().Attributes("fill").Where(fill => fill.Value == Dye.Cloth))
            {
                fill.Value = "url(#print)";
            }

            // Added after the fills are replaced, so that cloth grey within the print keeps its
            // colour and does not come to refer to the print itself.
            document.AddFirst(print.root.Elements(Svg + "defs"));
        }

        return document.ToString(SaveOptions.DisableFormatting);
    }

    private static string? IdOf(XElement element) => element.Attribute("id")?.Value;

    private static string[] Words(XElement element, string attribute) =>
        element.Attribute(attribute)?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    [GeneratedRegex("""url\(#(?<id>[^)]+)\)""")]
    private static partial Regex Url();

    private void CollectReferences(XElement element, HashSet<XElement> found)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
        {
            // Both href="#shade" and url(#shade) give "shade"; an attribute without a reference
            // gives an empty id and is skipped.
            var id = attribute.Name.LocalName == "href" ? attribute.Value.TrimStart('#') : Url().Match(attribute.Value).Groups["id"].Value;
            if (id.Length == 0)
            {
                continue;
            }

            var target = elementsById.GetValueOrDefault(id) ?? throw new ContentException(File, id, "nothing has this id");
            // Follows a target only when it is first found, which also ends the recursion where
            // definitions refer to each other in a circle.
            if (found.Add(target))
            {
                CollectReferences(target, found);
            }
        }
    }
}
