namespace Shoalkin.Engine;

/// <summary>Joins two places of the navigation mesh across a gap or a ledge.</summary>
public sealed class NavLink : Component
{
    /// <summary>One end, in the object's own space.</summary>
    public Vector3 Start { get; init; }

    /// <summary>The other end, in the object's own space.</summary>
    public Vector3 End { get; init; }

    public bool IsTwoWay { get; init; } = true;

    public int Area { get; init; } = NavAreas.Jump;

    protected override void OnEnable() => Navigation.Add(this);

    protected override void OnDisable() => Navigation.Remove(this);
}
