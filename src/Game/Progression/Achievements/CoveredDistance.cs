/// <summary>Measures how far somebody comes while something holds true, not counting the way up and down.</summary>
internal struct CoveredDistance
{
    /// <summary>Nobody comes so far in one frame: it was put somewhere else.</summary>
    private const float leap = 5;

    private Vector3 prevPosition;
    private bool prevCondition;

    /// <summary>To be called every frame.</summary>
    /// <returns>Metres since the last frame.</returns>
    public float Advance(bool condition, Vector3 position)
    {
        var way = position - prevPosition;
        float distance = MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));
        bool counts = condition && prevCondition && distance < leap;
        (prevPosition, prevCondition) = (position, condition);
        return counts ? distance : 0;
    }
}
