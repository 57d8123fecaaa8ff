/*
 * Checks how the engine keeps files in its data folder, which only one game may claim, and the
 * preferences and settings stored there. The tests work on real files through Application.Data.
 * EndProgram stands between writing and reading where a value has to come back from the disk
 * instead of from memory.
 */
using System.IO;
using System.Net.Sockets;

namespace Shoalkin.Engine.Tests;

public class DataFolderTests : WorldTest
{
    /// <summary>
    /// Asks Application again at each use, so it does not hold on to an instance from before.
    /// </summary>
    private static DataFolder Folder => Application.Data;

    [Fact]
    public void Files_are_written_whole_found_by_their_beginning_renamed_and_deleted()
    {
        Assert.Empty(Folder.List());
        Folder.WriteText("SaveData10.dat", "ten");
        Folder.WriteText("SaveData9.dat", "ニュー");
        // Replaces a text that is longer in UTF-8, 9 bytes against 4, so a tail left over from the
        // first would show.
        Folder.WriteText("SaveData9.dat", "nine");
        Folder.WriteText("Other", "");
        // The names are sorted as text and not by number, so 10 comes before 9. Capitals come
        // before small letters, as the last list shows.
        Assert.Equal(["SaveData10.dat", "SaveData9.dat"], Folder.List("SaveData"));
        Assert.Equal("nine", Folder.ReadText("SaveData9.dat"));

        Folder.Rename("SaveData9.dat", "broken");
        Folder.Delete("SaveData10.dat");
        // Deleting a file that is already gone is no error.
        Folder.Delete("SaveData10.dat");
        Assert.Equal(["Other", "broken"], Folder.List());
    }

    [Fact]
    public void A_write_that_fails_leaves_nothing_behind()
    {
        // A folder of that name is in the way.
        Directory.CreateDirectory(Folder.PathOf("SaveData1.dat"));
        // Accepts any SystemException, the common base of IOException and
        // UnauthorizedAccessException. The list afterwards must show neither a half-written file
        // nor the folder in the way.
        Assert.ThrowsAny<SystemException>(() => Folder.Write("SaveData1.dat", [1, 2, 3]));
        Assert.Empty(Folder.List());
    }

    [Fact]
    public void A_folder_belongs_to_one_game_at_a_time()
    {
        Assert.True(Folder.Claim());
        // The same instance may claim again, while a second one on the same path is refused until
        // the first lets go.
        Assert.True(Folder.Claim());
        var next = new DataFolder(Folder.PathOf(""));
        Assert.False(next.Claim());
        Folder.Unclaim();
        Assert.True(next.Claim());
        next.Unclaim();
    }

    /// <summary>As on a read-only disk: the player would look for another game that is not there.</summary>
    [Fact]
    public void A_folder_that_cannot_be_written_to_is_not_taken_for_somebody_elses()
    {
        Directory.CreateDirectory(Folder.PathOf(""));
        using var noFile = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        // A bound socket takes the name but cannot be opened as a file. Claim has to throw then,
        // since false would mean that another game holds the folder.
        noFile.Bind(new UnixDomainSocketEndPoint(Folder.PathOf("in use")));
        Assert.Throws<IOException>(() => Folder.Claim());
    }

    [Fact]
    public void Preferences_outlive_the_program_until_they_are_cleared()
    {
        Preferences.Set("pearl", "blue");
        EndProgram();
        Assert.Equal("blue", Preferences.Get("pearl"));
        Preferences.Clear();
        // Clearing must reach the disk too, or the value would be back after the restart.
        EndProgram();
        Assert.Null(Preferences.Get("pearl"));
    }

    /// <summary>
    /// Has a field and a property, since both kinds of member must be filled, from names that begin
    /// with a small letter.
    /// </summary>
    private sealed class Harbour
    {
        public string? CloudFolder = "none";
        public bool Advertising { get; set; } = true;
    }

    /// <summary>
    /// In order: no file, which is no error; a comment and a trailing comma, which are allowed; one
    /// member given while the other keeps its default; and a faulty second line, which is logged
    /// once with its number.
    /// </summary>
    [Theory]
    [InlineData(null, "none", true, 0)]
    [InlineData("{ // the synchronised one\n \"cloudFolder\": \"/sync\", }", "/sync", true, 0)]
    [InlineData("{ \"advertising\": false }", "none", false, 0)]
    [InlineData("{\n \"advertising\": perhaps }", "none", true, 1)]
    public void Settings_that_cannot_be_read_are_told_once_and_the_defaults_hold(string? text, string cloud, bool advertising, int errors)
    {
        var told = new List<string>();
        Log.Written += entry => told.Add(entry.Message);
        if (text is not null) { Folder.WriteText("settings.json", text); }

        var settings = SettingsFile.Read<Harbour>("settings.json");
        Assert.Equal((cloud, advertising, errors), (settings.CloudFolder, settings.Advertising, told.Count));
        if (errors > 0) { Assert.Contains("settings.json cannot be read (line 2)", told[0]); }
    }
}
