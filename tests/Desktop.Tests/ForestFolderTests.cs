using System.IO;
using System.Linq;

namespace Shoalkin.Desktop.Tests;

public sealed class ForestFolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("shoalkin").FullName;

    private string[] Moved => [.. Directory.GetFiles(ForestFolder.Within(folder)).Select(static file => Path.GetFileName(file)).Order(StringComparer.Ordinal)];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(true, "{ \"cheats\": true }", "ModelData.json", "SaveData7.dat", "settings.json")]
    [InlineData(false, "{ \"cheats\": true }", "settings.json")]
    // What the one saved there the other would load.
    [InlineData(true, "{ \"cloudFolder\": \"/cloud\" }", "ModelData.json", "SaveData7.dat")]
    public void A_wolf_that_has_lived_beside_the_reef_moves_out_once_and_takes_nothing_from_it(bool hasWolf, string settings, params string[] expected)
    {
        Write("SaveData7.dat", BinarySave.Write(new() { ["EnemyManager_Legacy"] = new Dictionary<string, object?> { ["areMinibossesInitialized"] = hasWolf } }));
        Write("ModelData.json", "{}"u8.ToArray());
        Write("settings.json", System.Text.Encoding.UTF8.GetBytes(settings));
        Write("in use", []);

        ForestFolder.Prepare(folder);
        Assert.Equal(expected, Moved);
        Assert.Equal(4, Directory.GetFiles(folder).Length);

        // Whoever begins anew in the forest does not find the old wolf there.
        foreach (string file in Directory.GetFiles(ForestFolder.Within(folder))) { File.Delete(file); }
        ForestFolder.Prepare(folder);
        Assert.Empty(Moved);
    }

    private void Write(string name, byte[] content) => File.WriteAllBytes(Path.Combine(folder, name), content);
}
