using Shoalkin.Engine.Graphics;

/// <summary>Dresses a body of the older generation. What a skin leaves open stays the body's own.</summary>
public sealed class Wardrobe(SkinnedMeshRenderer body)
{
    private readonly Material ownMaterial = body.Material;

    /// <param name="shade">Dims a skin, but not what is the body's own.</param>
    public void Wear(Skin_Legacy? skin, Color? shade = null)
    {
        if (skin?.mesh is { } mesh) { body.Mesh = mesh; }
        body.Material = skin?.material?.Value ?? ownMaterial;
        if (skin?.material is not null && shade is { } color) { body.OwnMaterial.Color = color; }
    }
}
