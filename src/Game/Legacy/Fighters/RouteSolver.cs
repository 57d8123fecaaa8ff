/// <summary>Tells where somebody is who walks along the same points again and again.</summary>
public sealed class RouteSolver;
