/// <summary>The kinds of food; a mask names several.</summary>
[Flags]
public enum FoodType
{
    None = 0,
    Phytoplankton = 1,
    Zooplankton = 2,
    FishMeat = 4,

    /// <summary>What grows by itself; meat comes from the dead.</summary>
    SpawnableMask = Phytoplankton | Zooplankton,
    AllMask = 255,
}
