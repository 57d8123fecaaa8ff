/// <summary>Makes the scene's navigation mesh, on which bodies of water are an area of their own.</summary>
public sealed class NavMeshBaker : Component
{
    /// <summary>How much higher than the water's surface its swimmers' ground lies.</summary>
    public float WaterYOffset { get; init; } = -0.5f;

    /// <summary>A layer that the mesh is made from, unlike the water's own.</summary>
    public int WaterLayer { get; init; }

    public void Bake()
    {
        var waters = Scenes.FindAll<Water>().FindAll(static water => !water.IsSwamp);
        var layers = waters.ConvertAll(static water => water.SceneObject.Layer);
        var modifiers = waters.ConvertAll(static water => water.SceneObject.Add(new NavModifier { Area = NavAreas.Water }));
        foreach (var water in waters)
        {
            water.SceneObject.Layer = WaterLayer;
            water.Transform.Position += new Vector3(0, WaterYOffset, 0);
        }

        SceneObject.Get<NavSurface>().Build();

        for (int i = 0; i < waters.Count; i++)
        {
            waters[i].SceneObject.Layer = layers[i];
            waters[i].Transform.Position -= new Vector3(0, WaterYOffset, 0);
            modifiers[i].Destroy();
        }
    }
}
