/// <summary>The values that fighters of one sort share in the older generation. The object's name is its id.</summary>
public sealed class FighterArchetype : Component
{
    public string Id => Name;
}
