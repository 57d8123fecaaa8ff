namespace Shoalkin.Content;

/// <summary>What an octopus has around its mouth. Sizes are in hundredths of the body's length.</summary>
/// <param name="At">How far behind the snout they grow out of the head.</param>
/// <param name="Length">Of one arm.</param>
/// <param name="Thickness">Its radius where it begins.</param>
public sealed record Arms(float At, float Length, float Thickness)
{
    /// <summary>Four on each side.</summary>
    public const int Count = 8;

    /// <summary>Bones of each.</summary>
    public const int Joints = 5;

    /// <summary>The bone that all of them hang on.</summary>
    internal const string Crown = "Crown";

    /// <summary>The part of their length that skin joins to the next arm.</summary>
    public float Web { get; init; } = 0.3f;

    /// <summary>The colour of the side with the suckers.</summary>
    public Color Below { get; init; } = Color.White;

    public Color Suckers { get; init; } = Color.White;

    private static readonly string[] names = MakeNames();

    /// <summary>The name of a bone.</summary>
    /// <param name="arm">From the uppermost on the right all around to that on the left.</param>
    /// <param name="joint">0 at the root.</param>
    internal static string NameOf(int arm, int joint) => names[(arm * Joints) + joint];

    private static string[] MakeNames()
    {
        var names = new string[Count * Joints];
        for (int i = 0; i < names.Length; i++) { names[i] = $"Arm{(i / Joints) + 1}.{(i % Joints) + 1}"; }
        return names;
    }
}
