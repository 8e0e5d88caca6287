namespace Vorlique.Backend;

/// <summary>Work in units of one small request. It is counted, not timed, so that nobody pays for a busy moment.</summary>
internal static class Cost
{
    public static double OfRows(long rows) => rows / 50.0;

    public static double OfText(int characters) => characters / 1024.0;

    /// <summary>Even the smallest message has to be queued, encoded and sent.</summary>
    public static double OfMessages(int count) => count / 20.0;
}
