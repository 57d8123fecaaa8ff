namespace Shoalkin.Content;

public static class Tags
{
    /// <summary>The seabed: food and finds lie on nothing else.</summary>
    public const string Ground = "Ground";

    /// <summary>Rocks on land, where claws click.</summary>
    public const string Stone = "Stone";

    /// <summary>Fades where it hides the player, and so need not push the camera away.</summary>
    public const string GivesWay = "Gives way";
}
