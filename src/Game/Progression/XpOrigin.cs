/// <summary>What experience was granted for.</summary>
public enum XpOrigin
{
    Enemy = 0,
    Map = 1,
    Quest = 2,
    Resource = 3,
    Food = 4,
    Other = 5,
}
