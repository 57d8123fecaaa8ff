using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>
/// Reads and writes a small save in the background while the first scene is being built. All code for it is compiled
/// then; otherwise the load, and in the middle of play the first save, would each cost several frames.
/// </summary>
public static class SaveWarmUp
{
    public static void Begin() => Task.Run(Run).Forget();

    internal static void Run()
    {
        var values = new Dictionary<string, object?>
        {
            ["number"] = 1f,
            ["choice"] = EntityLifeState.Active,
            ["list"] = new List<string> { "a" },
            ["set"] = new HashSet<string> { "a" },
            ["map"] = new Dictionary<string, int> { ["a"] = 1 },
        };
        var data = BinarySave.Read(SaveFiles.Seal(new Dictionary<string, object?> { ["manager"] = values }, model: "{}"));
        var read = (Dictionary<string, object?>)data["manager"]!;
        foreach (var (name, value) in values)
        {
            SavedValue.Read(read[name], value!.GetType());
        }

        var movement = new PlayerMovementStateProvider();
        var model = new RootModel
        {
            player = new PlayerModel(
                new PlayerProgressModel(), new FamilyModel { members = [new FamilyMemberModel()] }, new PlayerMovementModel(movement), movement,
                new NavigationModel(), new PlayerCharControllerModel(), new PlayerCombatModel(new PlayerCombatConfig()), new PlayerSatietyModel()),
        };
        string text = JsonConvert.SerializeObject(model, SaveManager.jsonSettings);
        JObject.Parse(text);
        JsonConvert.PopulateObject(text, model, SaveManager.jsonSettings);
    }
}
