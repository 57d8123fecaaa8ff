using System.Text.Json;

/// <summary>Tuning values that can change without a new version of the game. What is missing or makes no sense keeps its old value.</summary>
public sealed class RemoteConfiguration(string environmentId, string origin, IReadOnlyDictionary<string, JsonElement> values)
{
    public string EnvironmentId { get; } = environmentId;

    /// <summary>Where the values come from.</summary>
    public string Origin { get; } = origin;

    /// <summary>A number from 0 on.</summary>
    public float GetAmount(string key, float oldValue, bool canBeZero = true)
    {
        bool isNumber = values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number;
        if (!isNumber || !value.TryGetSingle(out float amount) || !float.IsFinite(amount)) { return oldValue; }
        return amount > 0 || (amount == 0 && canBeZero) ? amount : oldValue;
    }

    public bool GetBool(string key, bool oldValue) =>
        values.TryGetValue(key, out var value) && value.ValueKind is JsonValueKind.True or JsonValueKind.False ? value.GetBoolean() : oldValue;

    public string GetString(string key, string oldValue) =>
        values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : oldValue;
}
