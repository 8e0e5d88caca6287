namespace Vorlique.Postgres.Tests;

public sealed class OperatorTests : ClientTest
{
    private const string Settings = "Default/live/Info/settings";
    private const string Votes = $"{Settings}/vd";
    private const string Pool = "Default/live/Comps/101/I";

    private readonly TestDatabase database;

    public OperatorTests() => database = Own(new TestDatabase());

    [Fact]
    public void AnOperatorMovesAServerInAndTunesIt() => Play(async () =>
    {
        string save;
        using (var single = new BackendHost(new BackendOptions { DataDirectory = Folder }))
        {
            using var phone = Join(new EmbeddedTransport(single), device: "phone");
            await phone.At(save = $"Progress/live/{await SignIn(phone)}/save").SetJsonAsync("""{"data":"AAAA","hash":"0f"}""");
            await single.SetAsync(Pool, """{"a":{"sc":2,"ids":[1,2]},"b":{"sc":1}}""");
        }

        Assert.Equal((0, ""), await RunAsync("import", "--data", Folder));
        Assert.Equal(1, (await RunAsync("import", "--data", Folder)).ExitCode);

        var server = Own(new ServerProcess(["--database", database.ConnectionString]));
        var client = Join(new HubTransport(server.Url), device: "phone");
        await Until(() => client.IsReachable);
        Assert.Equal("\"AAAA\"", await client.At($"{save}/data").JsonAsync());
        Assert.Equal("""{"a":{"ids":[1,2],"sc":2}}""", await client.At(Pool).OrderByChild("sc").LimitToLast(1).JsonAsync());

        var heard = client.At(Settings).Values();
        Assert.Equal((0, ""), await RunAsync("set", Votes, "77"));
        await Until(() => heard[^1].Contains("\"vd\":77", StringComparison.Ordinal));
        Assert.Equal((0, "77"), await RunAsync("get", Votes));
        Assert.Contains("pg_dump", (await RunAsync("backup", Folder)).Output, StringComparison.Ordinal);
    });

    [Theory]
    [InlineData("Password=hunter2", "password authentication failed")]
    [InlineData("Password=hunter2;Port=1", "127.0.0.1:1/")]
    [InlineData("Password=my;hunter2=too", "Host=")]
    [InlineData("Host=localhost user=ada password=hunter2", "Host=")]
    [InlineData("Host=postgres://ada:hunter2@localhost/game", "Host=")]
    [InlineData("Username=ada,Password=hunter2", "Host=")]
    public async Task AMistakeGetsOneLineWithoutThePassword(string mistake, string explanation)
    {
        var (exitCode, output) = await ServerProcess.RunAsync("--database", $"{database.ConnectionString};{mistake}");

        Assert.Equal(1, exitCode);
        Assert.Contains(explanation, Assert.Single(output.Split('\n')), StringComparison.Ordinal);
        Assert.DoesNotContain("hunter2", output, StringComparison.Ordinal);
    }

    private Task<(int ExitCode, string Output)> RunAsync(params string[] arguments) =>
        ServerProcess.RunAsync([.. arguments, "--database", database.ConnectionString]);
}
