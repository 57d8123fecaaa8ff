/*
 * Checks that ForestFolder.Prepare gives the forest a folder of its own, filled once from that of
 * the reef. Each case works in a new temporary folder, writes files there, calls Prepare and
 * compares the names in Moved.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;

namespace Shoalkin.Desktop.Tests;

public sealed class ForestFolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("shoalkin").FullName;

    /// <summary>
    /// Ordinal order puts capitals before small letters, and the expected names have to be listed
    /// that way.
    /// </summary>
    private string[] Moved => [.. Directory.GetFiles(ForestFolder.Within(folder)).Select(static file => Path.GetFileName(file)).Order(StringComparer.Ordinal)];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(true, "ModelData.json", "SaveData7.dat", "settings.json")]
    [InlineData(false, "settings.json")]
    public void A_wolf_that_has_lived_beside_the_reef_moves_out_once_and_takes_nothing_from_it(bool hasWolf, params string[] expected)
    {
        // This flag is all that differs between the cases: with it the saved game comes along,
        // without it only the settings do.
        Write("SaveData7.dat", BinarySave.Write(new() { ["EnemyManager_Legacy"] = new Dictionary<string, object?> { ["areMinibossesInitialized"] = hasWolf } }));
        Write("ModelData.json", "{}"u8.ToArray());
        Write("settings.json", "{ \"cloudFolder\": \"/cloud\" }"u8.ToArray());
        Write("in use", []);

        ForestFolder.Prepare(folder);
        Assert.Equal(expected, Moved);
        // All four files are still beside the reef, so they were copied. The one named "in use" is
        // in neither list.
        Assert.Equal(4, Directory.GetFiles(folder).Length);

        // Whoever begins anew in the forest does not find the old wolf there.
        foreach (string file in Directory.GetFiles(ForestFolder.Within(folder))) { File.Delete(file); }
        // The folder is still there, only empty, and a second call must not fill it again.
        ForestFolder.Prepare(folder);
        Assert.Empty(Moved);
    }

    /// <summary>The second was told that it may not write there, and not that the first is running.</summary>
    [Fact]
    public void Whoever_starts_the_forest_twice_at_once_moves_the_wolf_once()
    {
        for (int i = 0; i < 20; i++)
        {
            Write("settings.json", "{}"u8.ToArray());
            // An exception in either call comes out of Parallel.For and fails the test.
            Parallel.For(0, 2, _ => ForestFolder.Prepare(folder));
            Assert.Equal(["settings.json"], Moved);
            // Without the folder the next round is a first start again.
            Directory.Delete(ForestFolder.Within(folder), recursive: true);
        }
    }

    private void Write(string name, byte[] content) => File.WriteAllBytes(Path.Combine(folder, name), content);
}
