/// <summary>How the older generation's player quenches its thirst.</summary>
public sealed class PlayerDrinker : Component
{
    public static event EventHandler? SaturatedStateChanged;

    /// <summary>It has drunk, and is not thirsty again yet.</summary>
    public bool IsSaturated { get; set; }
}
