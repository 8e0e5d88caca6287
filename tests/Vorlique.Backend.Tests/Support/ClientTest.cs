/*
 * Runs a test body on one simulated main thread, shared by all its clients, and cleans up after
 * it. Whatever is passed to Own is disposed when the test ends, and Folder holds the device files
 * by which a client can be joined again.
 */
using System.Runtime.CompilerServices;

namespace Vorlique.Backend.Tests;

/// <summary>A test that plays one or more games' clients on one main thread.</summary>
public abstract class ClientTest : IDisposable
{
    protected const string Password = "correct horse";

    private readonly Stack<IDisposable> owned = [];
    private readonly MainThread mainThread = new();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("vorlique-").FullName;

    public void Dispose()
    {
        // The newest goes first, so clients close before the backend they use, and all before the
        // folder is deleted.
        while (owned.TryPop(out var resource))
        {
            resource.Dispose();
        }

        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected static async Task AssertFails(BackendError expected, Task call, [CallerArgumentExpression(nameof(call))] string what = "")
    {
        var error = await Record.ExceptionAsync(() => call);
        Assert.True((error as BackendException)?.Error == expected, $"{what} should be {expected}: {error?.Message ?? "passed"}");
    }

    protected static async Task Until(Func<bool> condition)
    {
        // It has no limit of its own; inside Play, the main thread's deadline ends a wait that is
        // never met.
        while (!condition())
        {
            await Task.Delay(5);
        }
    }

    protected static async Task<string> SignIn(BackendClient client) => (await client.Accounts.SignInAnonymouslyAsync()).UserId;

    protected void Play(Func<Task> test) => mainThread.Run(test);

    protected T Own<T>(T resource)
        where T : IDisposable
    {
        owned.Push(resource);
        return resource;
    }

    protected BackendClient Join(ITransport transport, TimeProvider? time = null, string? device = null) =>
        Own(new BackendClient(transport, mainThread, time ?? TimeProvider.System, device is null ? null : Path.Combine(Folder, device)));
}
