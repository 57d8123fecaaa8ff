using Shoalkin.Engine.Graphics;

/// <summary>Dresses a body of the older generation. What a skin leaves open stays the body's own.</summary>
public sealed class Wardrobe(SkinnedMeshRenderer body)
{
    private readonly Material ownMaterial = body.Material;

    public void Wear(Skin_Legacy? skin)
    {
        if (skin?.mesh is { } mesh) { body.Mesh = mesh; }
        body.Material = skin?.material?.Value ?? ownMaterial;
    }
}
