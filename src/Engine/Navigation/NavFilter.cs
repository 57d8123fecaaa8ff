namespace Shoalkin.Engine;

/// <summary>What of the navigation mesh counts in a search. All agents live on one mesh, so the areas are all there is to choose.</summary>
public readonly record struct NavFilter(int AreaMask);
