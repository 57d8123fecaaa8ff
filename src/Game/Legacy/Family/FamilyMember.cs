using Shoalkin.Engine.Animation;

/// <summary>A member of the older generation's family.</summary>
public sealed class FamilyMember : Component
{
    /// <summary>That of the body it has in its present stage.</summary>
    public Animator? Animator => SceneObject.FindInChildren<Animator>();
}
