using Shoalkin.Engine.Graphics;

/// <summary>Who throws a shadow on the ground below.</summary>
public interface IShadowOwner
{
    SkinnedMeshRenderer Renderer { get; }

    Vector3 Forward { get; }
}
