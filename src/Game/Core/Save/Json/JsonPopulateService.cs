using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Application;

/// <summary>Fills objects in place: what the text lacks stays as it is, and so does what it says wrongly.</summary>
/// <param name="settings">Unless others are given, a value that equals its type's default is not applied.</param>
public sealed class JsonPopulateService(JsonSerializerSettings? settings = null) : IJsonPopulateService
{
    private readonly JsonSerializer _ser = JsonSerializer.Create(settings ?? new JsonSerializerSettings
    {
        NullValueHandling = NullValueHandling.Ignore,
        DefaultValueHandling = DefaultValueHandling.Ignore,
        Error = FaultyValue.Skip,
    });

    public void Populate(JToken token, object instance)
    {
        using var reader = token.CreateReader();
        _ser.Populate(reader, instance);
    }

    public void MergeByIndex<T>(JArray? incoming, List<T> target, Func<int, JToken, T> create, bool autoAdd) where T : class
    {
        if (incoming is null) { return; }
        for (int i = 0; i < incoming.Count; i++)
        {
            var item = incoming[i];
            if (i < target.Count)
            {
                Populate(item, target[i]);
                continue;
            }
            var created = create(i, item);
            Populate(item, created);
            if (autoAdd) { target.Add(created); }
        }
    }
}
