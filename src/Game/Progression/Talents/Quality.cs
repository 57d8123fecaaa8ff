/// <summary>How precious a talent is.</summary>
public enum Quality
{
    Simple = 0,
    Rare = 1,
    Hero = 2,
}
