/// <summary>One spell. The object's name is its id.</summary>
public class SpellData : Component
{
    public string Id => Name;
}
