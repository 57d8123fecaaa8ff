using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

/// <summary>
/// The saved game on disk: a numbered file of the managers and the text of the state model, which belong together. The
/// pair before them is kept and steps in when they cannot be read; what cannot be read is kept as well. The managers' file
/// knows the text's digest, for damaged text often still looks like a model.
/// </summary>
public sealed partial class SaveFiles(string managersName, string? modelName)
{
    private const string extension = ".dat";
    private const string previous = "Previous ";
    private const string damaged = "Damaged ";

    /// <summary>Among the names of the managers, who do not mind.</summary>
    private const string modelDigest = "MODEL_DIGEST";

    /// <summary>The highest number that a file of the managers has had.</summary>
    private int number;

    /// <summary>The file of the managers that holds the last good save.</summary>
    private string? current;

    private static DataFolder Folder => Application.Data;

    private string ModelFile => modelName + ".json";

    private string PreviousManagers => previous + managersName + extension;

    /// <summary>The cloud's folder may be this one, and its copy has no number.</summary>
    private IEnumerable<string> ManagersFiles => Folder.List(managersName).Where(file => file != managersName);

    public bool Exist => ManagersFiles.Any() || Folder.List(previous + managersName).Count > 0;

    /// <summary>What <see cref="Write"/> takes: the data that goes with this model.</summary>
    public static byte[] Seal(Dictionary<string, object?> managers, string? model)
    {
        if (model is not null) { managers[modelDigest] = DigestOf(model); }
        return BinarySave.Write(managers);
    }

    /// <summary>Saves both, or leaves the last save as it is.</summary>
    public void Write(byte[] managers, string? model)
    {
        int next = number + 1;
        // Somebody may have made a folder of that name.
        while (Directory.Exists(Folder.PathOf(ManagersFile(next)))) { next++; }
        // The text waits under the save's number: the save counts from the moment in which the managers' file is there.
        if (model is not null) { Folder.WriteText(WaitingModel(next), model); }
        Folder.Write(ManagersFile(next), managers);
        number = next;
        string? last = current;
        current = ManagersFile(next);
        // Text without its managers is what could not be read: it must not push out the pair that stepped in.
        if (last is null && Folder.Has(ModelFile)) { SetAside(ModelFile); }
        PlaceModel(next);

        foreach (string file in ManagersFiles)
        {
            if (file == current) { continue; }
            if (file == last) { Rename(file, PreviousManagers); }
            else { SetAside(file); }
        }
    }

    /// <summary>The newest save that is whole, or else what is left of it.</summary>
    public SavedGame Read()
    {
        var managers = ReadNewestManagers();
        var newest = new SavedGame(managers, ReadModel(ModelFile, managers, out string? remains), current);
        if (newest.IsWhole) { return newest; }
        var earlier = ReadManagers(PreviousManagers);
        var before = new SavedGame(earlier, ReadModel(previous + ModelFile, earlier, out string? earlierRemains), PreviousManagers);
        if (!before.IsWhole)
        {
            return (newest.Managers is null ? before : newest) with { Model = newest.Model ?? before.Model ?? remains ?? earlierRemains };
        }

        // Half of the one and half of the other would not fit together.
        if (newest.Managers is not null) { SetAside(current!); }
        if (newest.Model is not null) { SetAside(ModelFile); }
        current = null;
        return before;
    }

    public void Delete()
    {
        DeleteAll(managersName);
        if (modelName is not null) { DeleteAll(modelName); }
        current = null;
    }

    private static void DeleteAll(string name)
    {
        foreach (string file in (string[])[.. Folder.List(name), .. Folder.List(previous + name)])
        {
            Folder.Delete(file);
        }
    }

    private Dictionary<string, object?>? ReadNewestManagers()
    {
        Dictionary<string, object?>? newest = null;
        current = null;
        foreach (string file in ManagersFiles.OrderBy(NumberOf))
        {
            number = Math.Max(number, NumberOf(file));
            if (ReadManagers(file) is not { } managers) { continue; }

            string? outdone = current;
            if (newest is not null && SavedManagers.GameTimeOf(managers) < SavedManagers.GameTimeOf(newest)) { outdone = file; }
            else { (newest, current) = (managers, file); }
            if (outdone is not null) { Rename(outdone, PreviousManagers); }
        }
        // A save that was interrupted has left its text waiting.
        if (current is not null) { PlaceModel(NumberOf(current)); }
        return newest;
    }

    private Dictionary<string, object?>? ReadManagers(string file) => Read(file, () => BinarySave.Read(Folder.Read(file)));

    /// <param name="file">Where the text is.</param>
    /// <param name="managers">What was saved with it. Those of earlier versions know no digest.</param>
    /// <param name="remains">Text that is damaged, but can still be read.</param>
    private string? ReadModel(string file, Dictionary<string, object?>? managers, out string? remains)
    {
        string? legible = null;
        string? whole = Read(file, () =>
        {
            string text = Folder.ReadText(file);
            JObject.Parse(text);
            legible = text;
            if (managers?.GetValueOrDefault(modelDigest) is string digest && digest != DigestOf(text)) { throw new InvalidDataException("Not valid hash"); }
            return text;
        });
        remains = legible;
        return whole;
    }

    private static string DigestOf(string model) => Convert.ToHexString(HashUtils.Compute(Encoding.UTF8.GetBytes(model)));

    private T? Read<T>(string file, Func<T> read) where T : class
    {
        if (!Folder.Has(file)) { return null; }
        try
        {
            if (new FileInfo(Folder.PathOf(file)).Length > BinarySave.MaxSize) { throw new InvalidDataException("Too large"); }
            return read();
        }
        catch (Exception exception)
        {
            Log.Warning($"Data Load ({Folder.PathOf(file)}) failed. cause: {exception.Message}");
            SetAside(file);
            return null;
        }
    }

    private void PlaceModel(int save)
    {
        if (!Folder.Has(WaitingModel(save))) { return; }
        if (Folder.Has(ModelFile)) { Rename(ModelFile, previous + ModelFile); }
        else if (Directory.Exists(Folder.PathOf(ModelFile))) { SetAside(ModelFile); }
        Rename(WaitingModel(save), ModelFile);
    }

    private void SetAside(string file)
    {
        string kept = damaged + file;
        for (int i = 2; Folder.Has(kept); i++)
        {
            kept = $"{damaged}{i} {file}";
        }
        Rename(file, kept);
    }

    /// <summary>Somebody else may hold the file. Then it stays where it is until the next time.</summary>
    private static void Rename(string file, string newFile)
    {
        try
        {
            Folder.Rename(file, newFile);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Folder.PathOf(file)} cannot be renamed: {exception.Message}");
        }
    }

    private string ManagersFile(int save) => managersName + save + extension;

    private string WaitingModel(int save) => $"{modelName}{save}.json";

    private int NumberOf(string file) =>
        int.TryParse(Digits().Match(file, managersName.Length).Value, CultureInfo.InvariantCulture, out int found) && found < int.MaxValue ? found : 0;

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
