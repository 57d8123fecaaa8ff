using System.Linq;

/// <summary>What is saved of all managers, by their class names and the names of the marked members.</summary>
public sealed class SavedManagers
{
    private const string gameTymeKey = "GAME_TIME";

    private readonly List<(ISaveable Manager, List<SavedMember> Members)> managers = [];

    /// <param name="found">Of two managers of one class only the first is in use.</param>
    public SavedManagers(List<ISaveable> found)
    {
        foreach (var manager in found)
        {
            if (managers.Exists(other => other.Manager.GetType() == manager.GetType())) { continue; }
            managers.Add((manager, SavedMember.Of(manager.GetType())));
        }
    }

    /// <summary>Seconds of play, if the data knows them.</summary>
    public static float? GameTimeOf(Dictionary<string, object?> data) => data.GetValueOrDefault(gameTymeKey) is float time && float.IsFinite(time) ? time : null;

    public Dictionary<string, object?> GetDataForSave(float gameTime)
    {
        var data = new Dictionary<string, object?>();
        foreach (var (manager, members) in managers)
        {
            var values = new Dictionary<string, object?>();
            foreach (var member in members)
            {
                try
                {
                    values.Add(member.Name, member.Get(manager));
                }
                catch (Exception exception)
                {
                    Log.Error($"{manager.GetType().Name}.{member.Name} is not saved: {exception.InnerException ?? exception}");
                }
            }
            data.Add(manager.GetType().Name, values);
        }
        data.Add(gameTymeKey, gameTime);
        return data;
    }

    /// <summary>Writes something of each kind that is saved, and forgets it: the first save in the midst of play then finds all its code compiled.</summary>
    public void WarmUp()
    {
        var samples = new Dictionary<string, object?>();
        foreach (var type in managers.SelectMany(manager => manager.Members).Select(member => member.Type).Distinct())
        {
            samples.Add(type.ToString(), SavedValue.MakeSample(type));
        }
        BinarySave.Write(samples);
    }

    /// <summary>Sets what the data holds. A value that does not fit costs that value alone, and so does one that is missing.</summary>
    public void ApplyLoadedData(Dictionary<string, object?> data)
    {
        foreach (var (manager, members) in managers)
        {
            string name = manager.GetType().Name;
            if (data.GetValueOrDefault(name) is not Dictionary<string, object?> values) { continue; }
            foreach (var member in members)
            {
                if (values.GetValueOrDefault(member.Name) is not { } stored) { continue; }
                try
                {
                    member.Set(manager, SavedValue.Read(stored, member.Type));
                }
                catch (Exception exception)
                {
                    Log.Warning($"{name}.{member.Name} keeps its value: {(exception.InnerException ?? exception).Message}");
                }
            }
        }
    }
}
