namespace Tovik;

public static class AnimatorUtils
{
    /// <summary>Stands for every state in the names of transitions that can begin anywhere.</summary>
    public const string AnyStateName = "AnyState";
}
