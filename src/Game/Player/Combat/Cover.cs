/// <summary>Rock between two places: it keeps creatures from biting each other.</summary>
public static class Cover
{
    /// <param name="solid">What nobody bites through.</param>
    public static bool IsBetween(IMovementModel one, IMovementModel other, LayerMask solid) => IsBetween(one.Center, other.Center, solid);

    /// <param name="solid">What nobody sees or swims through.</param>
    public static bool IsBetween(Vector3 one, Vector3 other, LayerMask solid)
    {
        var way = other - one;
        return Physics.CastRay(one, way.Normalized(), way.Length(), solid, out _);
    }
}
