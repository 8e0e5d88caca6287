/*
 * Receives links from the device and calls the controller method that serves them. OnFirstWake
 * registers the controllers, subscribes to new links and then handles the link that launched the
 * game. RegisterController fills routes by reflection, and OnDeepLinkActivated takes a link
 * through the configuration, the routes and the conversion of its query before it invokes the
 * target. A link that fails one of these steps is dropped without a call.
 */
using System.Globalization;
using System.Reflection;
using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <summary>Routes the links that open the game to the marked methods of its controllers, if the configuration enables them.</summary>
public sealed class DeepLinkingManager(params Component[] controllers) : MonoSingleton<DeepLinkingManager>
{
    /// <summary>
    /// DeclaredOnly leaves out inherited methods, so a route on a base class is not found through a
    /// derived controller. Private methods do count.
    /// </summary>
    private const BindingFlags OwnMethods =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<Component> registered = [];
    private readonly List<RouteMethodInstance> routes = [];

    /// <summary>Read when the first link comes, unless one is given.</summary>
    public DeepLinkConfigObject? deep_link_config
    {
        // A configuration once read is kept. While the content is absent the value stays null, no
        // link is enabled, and the next access looks again.
        get => field ??= Content.Exists(DeepLinkConfigObject.ContentPath)
            ? Content.Read<DeepLinkConfigObject>(DeepLinkConfigObject.ContentPath)
            : null;
        init;
    }

    /// <summary>A parameter that is absent or does not convert stays empty. Null when the query names a key twice.</summary>
    public static object?[]? GetMethodParameters(MethodInfo method, Uri link) =>
        link.ParseQueryString() is { } query ? [.. method.GetParameters().Select(parameter => ArgumentFor(parameter, query))] : null;

    /// <summary>Converts a value that is still escaped: an enumeration by name, an array by its pieces between semicolons.</summary>
    public static object ConvertParameter(string value, Type type)
    {
        var text = Uri.UnescapeDataString(value);
        return type.IsArray ? ConvertParameters(text.Split(';'), type.GetElementType()!) : ConvertOne(text, type);
    }

    public static Array ConvertParameters(string[] values, Type elementType)
    {
        var converted = Array.CreateInstance(elementType, values.Length);
        foreach (var (index, value) in values.Index())
        {
            // One piece that does not convert throws out of the loop, so the parameter gets null
            // and not a partly filled array.
            converted.SetValue(ConvertOne(value, elementType), index);
        }

        return converted;
    }

    /// <summary>
    /// A link needs two switches on, its platform entry's and its own. Without a configuration the
    /// result is empty.
    /// </summary>
    public IEnumerable<DeepLinkData> GetEnabledDeepLinks() => (deep_link_config?.platform_deep_link_data ?? [])
        .Where(entry => entry.enabled && entry.platform == PlatformUtils.GetCurrentPlatformName())
        .SelectMany(entry => entry.deep_links)
        .Where(link => link.enabled);

    public bool IsUriActive(Uri link) => GetEnabledDeepLinks().Any(enabled => enabled.Equals(link));

    public void RegisterController(Component? controller)
    {
        if (controller is null)
        {
            Debug("Error! Cannot register a null controller");
            return;
        }

        var type = controller.GetType();
        if (registered.Contains(controller))
        {
            Debug($"Warning! Deep link controller of type '{type.Name}' already registered");
            return;
        }

        // Added before the marker check, so a second try with an unmarked controller gets the
        // warning about a repeat, not the error again.
        registered.Add(controller);
        if (type.GetCustomAttribute<DLControllerAttribute>() is not { } marker)
        {
            Debug($"Error! Cannot register controller. Class '{type.Name}' is missing {nameof(DLControllerAttribute)}");
            return;
        }

        foreach (var method in type.GetMethods(OwnMethods))
        {
            if (method.GetCustomAttribute<DLRouteAttribute>() is { } route)
            {
                routes.Add(new RouteMethodInstance(marker, route.route, controller, method));
            }
        }
    }

    public void OnDeepLinkActivated(string url)
    {
        // The conditions run in order and stop at the first that fails, so arguments are converted
        // only for an enabled link with a route. When several routes serve the link, Find takes
        // the one registered first.
        if (Uri.TryCreate(url, UriKind.Absolute, out var link)
            && IsUriActive(link)
            && routes.Find(route => route.Serves(link)) is { } target
            && GetMethodParameters(target.Method, link) is { } arguments)
        {
            target.Method.Invoke(target.Controller, arguments);
        }
    }

    protected override void OnFirstWake()
    {
        SDKDebug.InitDebugService(SDKDebug.ServiceName.DeepLinking);
        // The routes must exist before the launch link is handled below, or it would find no
        // target.
        Array.ForEach(controllers, RegisterController);
        Device.LinkActivated += OnDeepLinkActivated;
        WhenDestroyed(() => Device.LinkActivated -= OnDeepLinkActivated);
        if (Device.Link is { } launchLink)
        {
            OnDeepLinkActivated(launchLink);
        }
    }

    private static object ConvertOne(string text, Type type) =>
        !type.IsEnum ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
        : Enum.IsDefined(type, text) ? Enum.Parse(type, text)
        : throw new FormatException($"There is no member '{text}'.");

    private static object? ArgumentFor(ParameterInfo parameter, IReadOnlyDictionary<string, string> query)
    {
        try
        {
            return query.TryGetValue(parameter.Name!, out var value) ? ConvertParameter(value, parameter.ParameterType) : null;
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
        {
            Debug($"Error! Provided parameter {parameter.Name} cannot be converted to {parameter.ParameterType.Name}. "
                + $"\nFull message: {error.Message}");
            // Invoke turns a null for a value type into its default, so an int parameter with a
            // bad value arrives as 0.
            return null;
        }
    }

    private static void Debug(string line) => SDKDebug.Log(SDKDebug.ServiceName.DeepLinking, $"[DeepLinking] {line}");

    private sealed record RouteMethodInstance(DLControllerAttribute Marker, string Route, Component Controller, MethodInfo Method)
    {
        public bool Serves(Uri link) => Marker.Equals(DLControllerAttribute.Of(link)) && link.HasRoute(Route);
    }
}
