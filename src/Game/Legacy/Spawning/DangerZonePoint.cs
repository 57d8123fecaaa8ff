/// <summary>A dangerous place.</summary>
public sealed class DangerZonePoint : Component
{
    public float Danger { get; init; } = 1;
}
