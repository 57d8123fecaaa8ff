/// <summary>A dangerous place.</summary>
public sealed class DangerZonePoint : Component;
