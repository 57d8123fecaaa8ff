/// <summary>Makes what shows and hides things by distance.</summary>
public sealed class VisibilityControllerFactory;
