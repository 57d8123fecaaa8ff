/// <summary>Something that has an icon on the map as long as it is in the set.</summary>
public interface IMapObject
{
    static HashSet<IMapObject> MapObjects { get; } = [];

    static void AddToMap(IMapObject mapObject) => MapObjects.Add(mapObject);

    static void RemoveFromMap(IMapObject mapObject) => MapObjects.Remove(mapObject);

    Vector3 GetWorldPosition();
}
