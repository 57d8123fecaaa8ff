/*
 * Writes a rotation as a JSON object with x, y, z and w, and reads it back from such an object.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

public sealed class QuaternionConverter : JsonConverter<Quaternion>
{
    public override void WriteJson(JsonWriter writer, Quaternion value, JsonSerializer serializer) =>
        new JObject { ["x"] = value.X, ["y"] = value.Y, ["z"] = value.Z, ["w"] = value.W }.WriteTo(writer);

    public override Quaternion ReadJson(JsonReader reader, Type objectType, Quaternion existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var parts = JObject.Load(reader);
        // A part that is missing or null counts as 0, but w as 1, so an empty object gives the
        // identity rotation.
        return new Quaternion((float?)parts["x"] ?? 0, (float?)parts["y"] ?? 0, (float?)parts["z"] ?? 0, (float?)parts["w"] ?? 1);
    }
}
