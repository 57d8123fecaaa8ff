/// <summary>The part of the world that the map's picture shows. The object stands in its middle and its scale is the size.</summary>
public sealed class MapBox : Singleton<MapBox>
{
    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
