namespace Shoalkin.Engine;

/// <summary>Makes the navigation mesh from the terrain and the solid colliders in the loaded scenes.</summary>
public sealed class NavSurface : Component
{
    private NavMesh? built;

    public NavSettings Settings { get; set; } = new();

    /// <summary>Only objects on these layers count.</summary>
    public LayerMask Layers { get; set; } = LayerMask.All;

    /// <summary>Bakes what is there now and makes it the world's mesh.</summary>
    public void Build()
    {
        var geometry = new NavGeometry();
        foreach (var collider in Scenes.FindAll<Collider>())
        {
            if (!Layers.Contains(collider.SceneObject.Layer)) { continue; }
            if (collider is Terrain terrain) { geometry.AddGround(terrain.Field, terrain.Transform.Position); }
            else if (collider.FindInParents<NavModifier>() is { } modifier) { geometry.AddSurface(collider, modifier.Area, modifier.IsAbove); }
            else if (!collider.IsTrigger && !Moves(collider)) { geometry.AddSolid(collider); }
        }
        Navigation.Bake(geometry, Settings);
        built = Navigation.Mesh;
    }

    /// <summary>The ground goes with its scene: nobody shall be put on it in the next one.</summary>
    protected override void OnDestroy()
    {
        if (Navigation.Mesh == built) { Navigation.Mesh = null; }
    }

    /// <summary>What moves over the mesh is no part of it.</summary>
    private static bool Moves(Collider collider) =>
        collider.FindInParents<NavAgent>() is not null || collider.FindInParents<NavObstacle>() is not null;
}
