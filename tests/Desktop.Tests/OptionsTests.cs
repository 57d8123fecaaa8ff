/*
 * Feeds command lines to Options.Parse and checks the values it finds, the words it complains with
 * and the data folder it chooses for a scene.
 */
using System.IO;

namespace Shoalkin.Desktop.Tests;

public class OptionsTests
{
    [Fact]
    public void Every_option_is_heard()
    {
        var options = Options.Parse(["--data", "/sea", "--seed", "-7", "--scene", "reef", "--frames", "240", "--screenshot", "sea.png"]);
        Assert.Equal(("/sea", -7, "reef", 240, "sea.png"), (options.DataFolder, options.Seed, options.Scene, options.Frames, options.Screenshot));
    }

    /// <summary>
    /// The line is split at spaces, so "--data " gives an empty second argument, which counts as a
    /// missing value. 3000000000 is a whole number but beyond 2147483647, the largest int.
    /// </summary>
    [Theory]
    [InlineData("--deep", "--deep")]
    [InlineData("reef", "reef")]
    [InlineData("--seed", "--seed needs a value")]
    [InlineData("--data ", "--data needs a value")]
    [InlineData("--seed 1.5", "\"1.5\"")]
    [InlineData("--seed 3000000000", "\"3000000000\"")]
    [InlineData("--frames 0", "from 1")]
    [InlineData("--frames many", "\"many\"")]
    public void What_makes_no_sense_is_refused_by_name(string line, string complaint) =>
        Assert.Contains(complaint, Assert.Throws<OptionException>(() => Options.Parse(line.Split(' '))).Message);

    [Fact]
    public void The_forest_never_touches_what_is_saved_of_the_reef()
    {
        string reef = Options.Parse([]).DataFolder;
        Assert.Equal(reef, Options.Parse(["--scene", "Main_Scene"]).DataFolder);
        Assert.NotEqual(reef, Options.Parse(["--scene", "Forest_Scene"]).DataFolder);
        // A folder that is given stays the root, and the forest gets one of its own within it.
        Assert.Equal(Path.Combine("/sea", "Forest"), Options.Parse(["--data", "/sea", "--scene", "Forest_Scene"]).DataFolder);
    }
}
