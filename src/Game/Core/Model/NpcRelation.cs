/// <summary>How a kind of creature stands to the player.</summary>
public enum NpcRelation
{
    Neutral = 0,
    Ally = 1,
    Enemy = 2,
}
