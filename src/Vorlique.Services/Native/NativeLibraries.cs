namespace Vorlique.Services.Native;

/// <summary>A library beside the game, which is called by method name.</summary>
public interface INativeLibrary
{
    object? Call(string method, params object[] arguments);
}

/// <summary>Stands in for a phone's native code: finds libraries by class name, and carries their messages to named objects.</summary>
public static class NativeLibraries
{
    private static readonly Dictionary<string, INativeLibrary> Libraries = [];
    private static readonly Dictionary<(string Receiver, string Method), Action<string>> Methods = [];

    public static void Register(string className, INativeLibrary library) => Libraries[className] = library;

    /// <summary>Null when this build does not hold the library.</summary>
    public static INativeLibrary? GetInstance(string className) => Libraries.GetValueOrDefault(className);

    public static void Expose(string receiver, string method, Action<string> handle) => Methods[(receiver, method)] = handle;

    /// <summary>Delivers on a later frame, in the order sent. A message to a method that nobody exposes is dropped.</summary>
    public static async void Send(string receiver, string method, string text)
    {
        await Task.Yield();
        Methods.GetValueOrDefault((receiver, method))?.Invoke(text);
    }
}
