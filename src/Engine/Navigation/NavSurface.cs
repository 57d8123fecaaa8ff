namespace Shoalkin.Engine;

/// <summary>Makes the navigation mesh from what stands in the loaded scenes.</summary>
public sealed class NavSurface : Component
{
    public NavSettings Settings { get; set; } = new();

    /// <summary>Only objects on these layers count.</summary>
    public int LayerMask { get; set; } = -1;

    public void Build()
    {
        var geometry = new NavGeometry();
        foreach (var terrain in Scenes.FindAll<Terrain>())
        {
            if (Counts(terrain)) { geometry.AddGround(terrain.Field, terrain.Transform.Position); }
        }
        Navigation.Bake(geometry, Settings);
    }

    private bool Counts(Component component) => (LayerMask >> component.SceneObject.Layer & 1) != 0;
}
