using Shoalkin.Engine.Graphics;

/// <summary>Makes an object see-through for a camera that comes near.</summary>
public sealed class Fading : Component
{
    /// <summary>From here on inwards the object shows <see cref="minAlpha"/>.</summary>
    public float fadeRadius = 10;

    /// <summary>From here on outwards it shows <see cref="maxAlpha"/>.</summary>
    public float appearRadius = 20;

    public float minAlpha;
    public float maxAlpha = 1;

    /// <summary>The colour to change. Materials without it stay as they are.</summary>
    public string shaderColorProperty = "_TintColor";

    private readonly List<Renderer> renderers = [];

    protected override void OnStart() => SceneObject.FindAllInChildren(renderers, inactive: true);

    protected override void OnUpdate()
    {
        if (Camera.Main is not { } camera || !Material.HasColor(shaderColorProperty)) { return; }
        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        float width = appearRadius - fadeRadius;
        float part = width == 0 ? 0 : Math.Clamp((distance - fadeRadius) / width, 0, 1);
        float alpha = float.Lerp(minAlpha, maxAlpha, part);
        foreach (var renderer in renderers)
        {
            if (renderer.Material.Color.A != alpha) { renderer.OwnMaterial.Color = renderer.Material.Color.WithAlpha(alpha); }
        }
    }
}
