/*
 * Checks that a save outlives damage and interrupted writes by means of a main file and a backup.
 * The constructor saves twice, so each test begins with 200 coins in the main file and 100 in the
 * backup, and Coins reads anew to show which one was used. xUnit creates an instance per test,
 * which gives each its own folder until Dispose deletes it.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Tests.Core;

public sealed class SaveFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("vorlique-save").FullName;
    private readonly List<Exception> reported = [];
    private readonly SaveFile file;

    public SaveFileTests()
    {
        file = new SaveFile(Main, Backup, reported.Add);
        Save(coins: 100);
        Save(coins: 200);
    }

    private string Main => Path.Combine(folder, "main");

    private string Backup => Path.Combine(folder, "backup");

    private int Coins => ((IntSaveData)file.Read()["coins"]).value;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void AFileCutShortOrDamagedAtAnyOffsetGivesAGoodSave()
    {
        var whole = File.ReadAllBytes(Main);
        var messageLength = SaveSerializer.Serialize(file.Read()).Length;
        // Damage below messageLength hits the serialized data, so only the backup's 100 will do;
        // beyond it either save is accepted. Each case rewrites the whole main file, so damage
        // doesn't add up.
        for (var offset = 0; offset < whole.Length; offset++)
        {
            var flipped = whole.ToArray();
            flipped[offset] ^= 0x55;
            foreach (var damaged in new[] { whole[..offset], flipped })
            {
                File.WriteAllBytes(Main, damaged);
                Assert.Contains(Coins, (int[])(offset < messageLength ? [100] : [100, 200]));
            }
        }
    }

    [Fact]
    public void ACrashAtEitherStepOfASaveLeavesTheLastGoodOne()
    {
        File.WriteAllBytes(Main + ".tmp", [0, 1, 0]);
        Assert.Equal(200, Coins);

        // Stands for a stop after the old file became the backup but before a new main file took
        // its place. Reading must also restore the main file.
        File.Move(Main, Backup, overwrite: true);
        Assert.Equal(200, Coins);
        Assert.Equal(File.ReadAllBytes(Backup), File.ReadAllBytes(Main));
    }

    [Fact]
    public void ADamagedFileNeverReplacesTheGoodBackup()
    {
        File.WriteAllText(Main, "damaged while the game ran");
        Save(coins: 300);
        Assert.Equal(300, Coins);

        File.Delete(Main);
        // 100 shows that saving 300 did not push the damaged file over the backup.
        Assert.Equal(100, Coins);
    }

    [Fact]
    public void WhenNothingIsReadableTheFilesAreReportedAndKeptAside()
    {
        File.WriteAllText(Main, "first");
        File.WriteAllText(Backup, "second");

        Assert.Empty(file.Read());
        Save(coins: 1);

        Assert.Equal(2, reported.Count);
        Assert.Equal("first", File.ReadAllText(Main + ".damaged"));
    }

    private void Save(int coins) => file.Write(new() { ["coins"] = new IntSaveData { value = coins } });
}
