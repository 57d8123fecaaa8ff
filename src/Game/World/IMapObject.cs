/// <summary>Something that has an icon on the map as long as it is in the set.</summary>
public interface IMapObject
{
    static HashSet<IMapObject> MapObjects { get; } = [];

    Vector3 GetWorldPosition();
}
