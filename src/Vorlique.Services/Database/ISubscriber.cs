using System.Runtime.ExceptionServices;

namespace Vorlique.Services;

/// <summary>The client's end of something that the backend keeps up to date. Each new connection asks for it again.</summary>
internal interface ISubscriber
{
    /// <summary>What it holds, in nodes. A long text counts as several.</summary>
    int Weight { get; }

    Request Ask(long id);

    /// <summary>Tells the news, or returns false if that would take holding more than <paramref name="room"/>.</summary>
    bool Hear(Update update, int room);

    void Fail(DatabaseException failure);
}

internal static class Handlers
{
    /// <summary>A handler that chokes on one child must still hear of the others, so its failure is thrown last.</summary>
    public static void TellEach<T>(IEnumerable<T> news, Action<T> tell)
    {
        ExceptionDispatchInfo? failure = null;
        foreach (var item in news)
        {
            try
            {
                tell(item);
            }
            catch (Exception error)
            {
                failure ??= ExceptionDispatchInfo.Capture(error);
            }
        }

        failure?.Throw();
    }
}
