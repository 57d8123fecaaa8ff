using System.IO;
using System.Text.Json;

namespace Shoalkin.Engine;

/// <summary>Reads settings that people write by hand as JSON in the data folder.</summary>
public static class SettingsFile
{
    private static readonly JsonSerializerOptions options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        IncludeFields = true,
    };

    /// <summary>What the file says; where it says nothing, is missing or cannot be read, the defaults of <typeparamref name="T"/>.</summary>
    public static T Read<T>(string name) where T : class, new()
    {
        try
        {
            return ReadStrictly<T>(name);
        }
        catch (InvalidDataException exception)
        {
            Log.Warning($"{exception.Message} The defaults hold.");
            return new T();
        }
    }

    /// <summary>As <see cref="Read"/>, for whoever would rather not go on with the defaults of a broken file.</summary>
    /// <exception cref="InvalidDataException">The file is there but cannot be read; the message says why.</exception>
    public static T ReadStrictly<T>(string name) where T : class, new()
    {
        if (!Application.Data.Has(name)) { return new T(); }
        try
        {
            return JsonSerializer.Deserialize<T>(Application.Data.ReadText(name), options) ?? new T();
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            string place = exception is JsonException { LineNumber: { } line } ? $" (line {line + 1})" : "";
            // The parser goes on to count lines from 0.
            string reason = exception.Message.Split(" Path:")[0];
            throw new InvalidDataException($"{Application.Data.PathOf(name)} cannot be read{place}: {reason}", exception);
        }
    }
}
