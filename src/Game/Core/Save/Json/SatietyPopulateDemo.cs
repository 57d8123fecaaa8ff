/*
 * Fills a model, turns it into text, changes the living model and then populates it from that
 * text, logging the satiety before and after. CurSatiety is not in the text, so whatever it shows
 * afterwards tells whether its object was kept or made anew. The model classes below exist for
 * this trial and differ only in how their two satiety members ask to be created.
 */
using Newtonsoft.Json;

namespace Demo;

/// <summary>
/// Put this into a scene to see in the log what filling a model in place does with the objects within it: those marked
/// to be replaced lose what is not saved of them, the others keep it.
/// </summary>
public sealed class SatietyPopulateDemo : Component
{
    /// <summary>
    /// Should 80 appear after populating, CurSatiety would have been saved after all.
    /// </summary>
    private const float saved = 80;
    private const float living = 60;

    protected override void OnStart()
    {
        var model = new RootModel();
        if (!IsWhole(model, "BEFORE")) { return; }
        Fill(model, saved);
        string text = JsonConvert.SerializeObject(model, SaveManager.jsonSettings);
        Fill(model, living);
        Log.Info($"Before: replace={model.member.satietyReplace.CurSatiety}, reuse={model.member.satietyReuse.CurSatiety}");

        // The settings must be those that wrote the text, for their contract resolver leaves out
        // the unmarked property CurSatiety.
        JsonConvert.PopulateObject(text, model, SaveManager.jsonSettings);
        if (!IsWhole(model, "AFTER")) { return; }
        // Expected are replace=100, from a new object's initializer, and reuse=60, from the object
        // that was there.
        Log.Info($"After:  replace={model.member.satietyReplace.CurSatiety}, reuse={model.member.satietyReuse.CurSatiety}");
        // A list is reused and its items are appended, so one member becomes two: the first still
        // has 60 and 60, the second is new and has 100 and 100.
        for (int i = 0; i < model.members.Count; i++)
        {
            Log.Info($"After: {i} replace={model.members[i].satietyReplace.CurSatiety}, reuse={model.members[i].satietyReuse.CurSatiety}");
        }
    }

    private static bool IsWhole(RootModel model, string moment)
    {
        // Without the first arm a null member would match none of the patterns and pass for whole.
        string? missing = model.member switch
        {
            null => nameof(model.member),
            { satietyReplace: null } => nameof(MemberModel.satietyReplace),
            { satietyReuse: null } => nameof(MemberModel.satietyReuse),
            _ => null,
        };
        if (missing is not null) { Log.Error($"{missing} is null {moment} populate"); }
        return missing is null;
    }

    private static void Fill(RootModel model, float curSatiety)
    {
        foreach (var member in (MemberModel[])[model.member, .. model.members])
        {
            member.satietyReplace.CurSatiety = member.satietyReuse.CurSatiety = curSatiety;
            // A public field, so this value does go into the text, unlike CurSatiety.
            member.satietyReplace.test = member.satietyReuse.test = 222;
        }
    }
}

public sealed class RootModel
{
    public MemberModel member = new();
    public List<MemberModel> members = [new()];
}

public sealed class MemberModel
{
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public SatietyModel satietyReplace = new();

    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Reuse)]
    public SatietyModel satietyReuse = new();
}

public sealed class SatietyModel
{
    public float test = 333;
    /// <summary>
    /// Differs from both values that the demo sets, so that a new object can be recognised in the
    /// log.
    /// </summary>
    private float _curSatiety = 100;

    /// <summary>Not saved.</summary>
    public float CurSatiety
    {
        get => _curSatiety;
        set => _curSatiety = value;
    }
}
