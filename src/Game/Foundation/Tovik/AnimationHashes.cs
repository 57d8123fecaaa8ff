namespace Tovik;

/// <summary>States and tags that the animations of all creatures share.</summary>
public static class AnimationHashes
{
    public static readonly AnimatorHash idle = new("Idle");
    public static readonly AnimatorHash extraIdle = new("ExtraIdle");
    public static readonly AnimatorHash takeDamage = new("TakeDamage");
    public static readonly AnimatorHash die = new("Die");
    public static readonly AnimatorHash attack = new("Attack");
    public static readonly AnimatorHash stand = new("Stand");
    public static readonly AnimatorHash jumping = new("Jumping");
}
