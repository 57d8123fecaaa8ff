/*
 * Kills a save after each possible number of steps and checks that a whole save can still be
 * found. Every round writes through one DyingFolder, lets a start tidy up through another, and
 * then looks through an ordinary DataFolder. Application.Data decides which of them is in use, so
 * it has to be swapped before each of these phases. Both files carry the number of their save,
 * which shows whether they belong together.
 */
using System.IO;

namespace Shoalkin.Game.Tests;

public class SaveFilesTests : WorldTest
{
    private static DataFolder Folder => Application.Data;

    [Fact]
    public void Whenever_a_save_is_interrupted_it_or_the_one_before_is_whole()
    {
        string path = Folder.PathOf("");
        int saved = 0;
        Write(new SaveFiles("SaveData", "ModelData"), saved);

        bool isComplete = false;
        for (int steps = 0; !isComplete; steps++)
        {
            // Killed while saving, then, at each step of it, while the next start puts the files in order.
            for (int later = 0; later < 8; later++)
            {
                var disk = new DyingFolder(path, steps);
                Application.Data = new DataFolder(path);
                var files = new SaveFiles("SaveData", "ModelData");
                files.Read();
                Application.Data = disk;
                // The least that may be found: the earlier save if Write throws, but the new one
                // as soon as Write has returned.
                int least = saved;
                try
                {
                    Write(files, saved + 1);
                    least = saved + 1;
                }
                catch (IOException) { }
                // The disk is dead only when a step beyond its allowance was tried, so an
                // allowance that is just used up counts as complete. The outer loop ends with the
                // first such number.
                isComplete = !disk.IsDead;

                Application.Data = new DyingFolder(path, later);
                // This stands outside the try, so a start whose disk dies while it puts the files
                // in order must not throw.
                new SaveFiles("SaveData", "ModelData").Read();
                Application.Data = new DataFolder(path);
                int found = ReadBack();
                Assert.InRange(found, least, saved + 1);
                // The next round builds on whatever survived, so the number stays the same when
                // the new save was lost.
                saved = found;
            }
        }
        // A save that was merely cut short must not be mistaken for a damaged one and set aside.
        Assert.DoesNotContain(Folder.List(), file => file.StartsWith("Damaged"));
    }

    private static void Write(SaveFiles files, int save) =>
        files.Write(BinarySave.Write(new Dictionary<string, object?> { ["GAME_TIME"] = (float)save }), $$"""{"save":{{save}}}""");

    /// <summary>Which save is found; both files must be of the same.</summary>
    private static int ReadBack()
    {
        var files = new SaveFiles("SaveData", "ModelData");
        files.Read();
        // Looking changes nothing.
        var (managers, model, _) = files.Read();
        // The number went in as a float game time, which holds whole numbers this small exactly,
        // so the cast gives it back unchanged.
        int save = (int)SavedManagers.GameTimeOf(managers!)!.Value;
        Assert.Equal($$"""{"save":{{save}}}""", model);
        return save;
    }
}
