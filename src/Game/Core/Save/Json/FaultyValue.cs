using Newtonsoft.Json.Serialization;

/// <summary>What becomes of a value in a saved text that its member cannot take.</summary>
public static class FaultyValue
{
    /// <summary>It costs that value alone.</summary>
    public static void Skip(object? sender, ErrorEventArgs args)
    {
        Log.Warning($"Saved value {args.ErrorContext.Path} is left out: {args.ErrorContext.Error.Message}");
        args.ErrorContext.Handled = true;
    }
}
