/// <summary>The straight way on which a creature shoots at somebody. Whoever leaves it in time is missed.</summary>
/// <param name="Start">Where it draws back.</param>
/// <param name="Direction">Of length 1.</param>
/// <param name="Length">Metres.</param>
/// <param name="Radius">Metres to each side, up and down.</param>
public readonly record struct Lane(Vector3 Start, Vector3 Direction, float Length, float Radius)
{
    /// <summary>Metres from the start to where the way passes a place.</summary>
    public float Along(Vector3 place) => Vector3.Dot(place - Start, Direction);

    public bool Contains(Vector3 place)
    {
        float along = Along(place);
        return along > 0 && along < Length && (place - Start - (Direction * along)).IsShorter(Radius);
    }
}
