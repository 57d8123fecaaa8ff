using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>Decides what of the state model is saved: public fields, and whatever else is marked with <see cref="JsonPropertyAttribute"/>.</summary>
public sealed class GameSaveContractResolver : DefaultContractResolver
{
    private static readonly StoredValueConverter storedValueConverter = new();

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var stored = base.CreateProperty(member, memberSerialization);
        var type = stored.PropertyType!;
        if (stored.Ignored || !IsStored(member, type))
        {
            stored.Ignored = true;
            return stored;
        }

        if (member.IsDefined(typeof(ManualMergeAttribute))) { stored.ShouldDeserialize = static _ => false; }
        if (StoredValueConverter.Fits(type)) { stored.Converter = storedValueConverter; }
        // A part of the model that the text lacks stays as it is; only plain values go back to their defaults.
        else if (!type.IsValueType && type != typeof(string)) { stored.DefaultValueHandling = DefaultValueHandling.Ignore; }
        return stored;
    }

    private static bool IsStored(MemberInfo member, Type type)
    {
        if (member is PropertyInfo property && (property.GetIndexParameters().Length > 0 || !member.IsDefined(typeof(JsonPropertyAttribute)))) { return false; }
        if (typeof(Delegate).IsAssignableFrom(type)) { return false; }
        return !typeof(ILifetime).IsAssignableFrom(type) || member.IsDefined(typeof(SaveAllowEngineObjectAttribute));
    }
}
