namespace Vorlique.Game.Publisher;

/// <summary>Marks a class whose routes serve the links of one scheme and authority. Markers with the same texts are equal.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DLControllerAttribute(string authority = "") : Attribute
{
    public const string DefaultScheme = "vorlique";

    public string scheme { get; init; } = DefaultScheme;

    public string authority { get; } = authority;

    public static DLControllerAttribute Of(Uri link) => new(link.Authority) { scheme = link.Scheme };
}

/// <summary>Marks the method that a link's path leads to. The link's query fills its parameters by name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DLRouteAttribute(string route = "") : Attribute
{
    public string route { get; } = route;
}
