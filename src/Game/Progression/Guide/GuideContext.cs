/// <summary>A reason for the guide to point at something. Several may point at the same.</summary>
public enum GuideContext
{
    Quest = 0,
    Player = 1,
    Flock = 2,
    Child = 3,
    Other = 4,
}
