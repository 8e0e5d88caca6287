namespace Vorlique.Backend;

/// <summary>Where the programs that host a backend tell what is wrong.</summary>
public static class StandardError
{
    /// <summary>Standard error may lie on a full disk itself. That must not end the program, or change its exit code.</summary>
    public static void TryWriteLine(string message)
    {
        try
        {
            Console.Error.WriteLine(message);
        }
        catch (IOException)
        {
            // There is nowhere left to say so.
        }
    }
}
