namespace Tovik;

/// <summary>States and tags that the animations of all creatures share.</summary>
public static class AnimationHashes
{
    public static readonly AnimatorHash takeDamage = new("TakeDamage");
    public static readonly AnimatorHash attack = new("Attack");
}
