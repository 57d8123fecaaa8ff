using Shoalkin.Engine.Graphics;

/// <summary>Thickens the fog while the older generation's player goes towards the middle of a swamp.</summary>
public sealed class SwampFog : Component
{
    private Atmosphere? atmosphere;
    private float initialFogStartDistance;
    private float initialFogEndDistance;

    /// <summary>Where the fog begins in the middle of the swamp, metres from the camera.</summary>
    public float StartDistance { get; init; }

    /// <summary>Where the fog hides everything in the middle of the swamp.</summary>
    public float EndDistance { get; init; } = 50;

    /// <summary>The fog is as everywhere else from its edge on.</summary>
    public required SphereCollider FogZoneCollider { get; init; }

    /// <summary>Stands in the middle of the swamp; within it the fog is thickest.</summary>
    public required SphereCollider ThickestFogZoneCollider { get; init; }

    protected override void OnStart()
    {
        atmosphere = Atmosphere.Current;
        if (atmosphere is not null) { (initialFogStartDistance, initialFogEndDistance) = (atmosphere.FogStart, atmosphere.FogEnd); }
    }

    protected override void OnUpdate()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || !atmosphere.Exists()) { return; }
        var way = PlayerSpawner_Legacy.Player!.Transform.Position - ThickestFogZoneCollider.Transform.Position;
        float outer = RadiusOf(FogZoneCollider), inner = RadiusOf(ThickestFogZoneCollider);
        float thickness = inner == outer ? 0 : Math.Clamp(((way with { Y = 0 }).Length() - outer) / (inner - outer), 0, 1);
        atmosphere.FogStart = float.Lerp(initialFogStartDistance, StartDistance, thickness);
        atmosphere.FogEnd = float.Lerp(initialFogEndDistance, EndDistance, thickness);
    }

    private static float RadiusOf(SphereCollider zone) => zone.Radius * zone.Transform.Scale.X;
}
