/// <summary>Rock between two creatures keeps either from biting the other.</summary>
public static class Cover
{
    /// <param name="solid">What nobody bites through.</param>
    public static bool IsBetween(IMovementModel one, IMovementModel other, LayerMask solid)
    {
        var way = other.Center - one.Center;
        return Physics.CastRay(one.Center, way.Normalized(), way.Length(), solid, out _);
    }
}
