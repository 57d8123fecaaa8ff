/*
 * Converts the token to the member's type first and checks the result afterwards. A refused value
 * throws, and the error handler in the save settings then skips that value alone.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Reads single values and refuses what cannot be one of them, so that the member keeps what it has.</summary>
public sealed class StoredValueConverter : JsonConverter
{
    /// <summary>
    /// Writing is left to the serializer, which therefore does not call WriteJson.
    /// </summary>
    public override bool CanWrite => false;

    public static bool Fits(Type type) => type.IsPrimitive || type.IsEnum;

    public override bool CanConvert(Type objectType) => Fits(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var token = JToken.Load(reader);
        if (token.Type == JTokenType.Null) { return null; }
        object? value = token.ToObject(objectType);
        // A number converts to an enum even if no member has it, hence the check; a combination of
        // flags without a name of its own is refused, too. A float must be neither NaN nor
        // infinite.
        bool isSound = value switch
        {
            Enum known => Enum.IsDefined(objectType, known),
            float number => float.IsFinite(number),
            _ => true,
        };
        return isSound ? value : throw new JsonSerializationException($"{token} is no {objectType.Name}");
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
