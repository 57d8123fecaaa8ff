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

    /// <summary>How far it presses down the grass that it lies on, 0..1: upright, that would hide its head or grow through its floor.</summary>
    public float Pressure { get; set; }

    public override Bounds LocalBounds => mesh?.Bounds ?? default;

    protected override int ShapeVersion => mesh is null ? meshChanges : (meshChanges << 16) + mesh.Version;
}
