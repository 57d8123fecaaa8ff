/*
 * Writes a vector as a JSON object with x, y and z, and reads it back from such an object.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

public sealed class Vector3Converter : JsonConverter<Vector3>
{
    public override void WriteJson(JsonWriter writer, Vector3 value, JsonSerializer serializer) =>
        new JObject { ["x"] = value.X, ["y"] = value.Y, ["z"] = value.Z }.WriteTo(writer);

    public override Vector3 ReadJson(JsonReader reader, Type objectType, Vector3 existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var parts = JObject.Load(reader);
        // A part that is missing or null counts as 0: with y = 2 alone the result is (0, 2, 0).
        return new Vector3((float?)parts["x"] ?? 0, (float?)parts["y"] ?? 0, (float?)parts["z"] ?? 0);
    }
}
