/// <summary>Things that the older generation carries and eats.</summary>
[Flags]
public enum ItemTypeId : byte
{
    None = 0,
    Flower = 4,
    Berries = 8,
    Mushroom = 16,
    InedibleMushroom = 32,

    /// <summary>Lies where a creature died.</summary>
    Meat = 64,

    PlantsMask = Flower | Berries,
    AllHealthyFoodMask = PlantsMask | Mushroom,
    AllSpawnableFoodMask = AllHealthyFoodMask | InedibleMushroom,
    AllMask = 255,
}
