/// <summary>Where a phase of a route ends.</summary>
public sealed class RoutePoint;
