/// <summary>Lets <see cref="Roaming{T}"/> move the members of a squad.</summary>
public interface IRoamer<in T>
{
    bool HasArrived(T member);

    bool IsStill(T member);

    void Stop(T member);

    /// <param name="member">Who goes.</param>
    /// <param name="place">Anywhere; it goes as near as it can.</param>
    void GoTo(T member, Vector3 place);
}
