/*
 * Checks that SetAside returns null for a healthy database, and moves a damaged one, byte for
 * byte, to the path it returns, after which a new host can start in the same folder.
 */
namespace Vorlique.Backend.Tests;

public sealed class DatabaseDamageTests : IDisposable
{
    private const int PageLength = 4096;

    private readonly string folder = Directory.CreateTempSubdirectory("vorlique-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void OnlyADamagedDatabaseIsSetAsideAndANewOneStartsInItsPlace(int damagedPage)
    {
        StartAndStop();
        Assert.Null(DatabaseDamage.SetAside(folder));

        var bytes = File.ReadAllBytes(BackendHost.DatabaseFile(folder));
        // Page 0 holds the SQLite header; page 2, bytes 8192 to 12287, leaves the header intact.
        Array.Fill(bytes, (byte)0x55, damagedPage * PageLength, PageLength);
        File.WriteAllBytes(BackendHost.DatabaseFile(folder), bytes);
        Assert.Equal(bytes, File.ReadAllBytes(DatabaseDamage.SetAside(folder)!));
        StartAndStop();
    }

    private void StartAndStop() => new BackendHost(new BackendOptions { DataDirectory = folder }).Dispose();
}
