/// <summary>Marks where links of the navigation mesh are wanted; they are placed by hand.</summary>
public sealed class NavMeshLinkPlacer : Component
{
    /// <summary>What the links may lead over.</summary>
    public LayerMask layerMask;
}
