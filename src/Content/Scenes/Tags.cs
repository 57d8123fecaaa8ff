namespace Shoalkin.Content;

public static class Tags
{
    /// <summary>The seabed: food and finds lie on nothing else.</summary>
    public const string Ground = "Ground";

    /// <summary>Rocks on land, where claws click.</summary>
    public const string Stone = "Stone";

    /// <summary>Too thin to push the camera away.</summary>
    public const string ThinPlant = "Thin plant";
}
