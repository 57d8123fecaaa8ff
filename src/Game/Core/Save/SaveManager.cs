using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Saves and loads the marked members of all managers and the state model.</summary>
public sealed class SaveManager : SaveManagerBase<SaveManager>
{
    /// <summary>How the state model is written and read.</summary>
    public static readonly JsonSerializerSettings jsonSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
        Formatting = Formatting.Indented,
        Converters = { new Vector3Converter(), new QuaternionConverter() },
        ContractResolver = new GameSaveContractResolver(),
        Error = FaultyValue.Skip,
    };

    /// <summary>Base name of the managers' save files.</summary>
    public string managersSaveFileName = "SaveData";

    /// <summary>Name of the cloud copy, if it is another one.</summary>
    public string? cloudSaveName;

    public string rootModelSaveFileName = "ModelData";

    /// <summary>Loads what the managers keep. The state model follows when they have it, and then <see cref="EndStart"/>.</summary>
    public void Initialize(RootModel rootModel) => Store.Start(managersSaveFileName, rootModelSaveFileName, rootModel, cloudSaveName);

    /// <summary>The saved state model as text and parsed; empty text when there is none.</summary>
    public Task<(string Text, JObject? Json)> LoadModelJsonAsync()
    {
        string text = Store.SavedModel;
        return Task.FromResult((text, text.Length > 0 ? JObject.Parse(text) : null));
    }

    /// <summary>Fills the living model in place.</summary>
    public void ApplyJsonToModel(string json, RootModel model) => JsonConvert.PopulateObject(json, model, jsonSettings);

    /// <summary>All that was saved is in place, or never will be: from now on the game can be saved.</summary>
    public void EndStart() => Store.EndStart();
}
