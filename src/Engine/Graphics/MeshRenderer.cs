namespace Shoalkin.Engine.Graphics;

/// <summary>Shows a mesh where its object is.</summary>
public class MeshRenderer : Renderer
{
    private Mesh? mesh;
    private int meshChanges;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            meshChanges++;
        }
    }

    public override Bounds LocalBounds => mesh?.Bounds ?? default;

    protected override int ShapeVersion => mesh is null ? meshChanges : (meshChanges << 16) + mesh.Version;
}
