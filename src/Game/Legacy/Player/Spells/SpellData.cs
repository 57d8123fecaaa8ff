/// <summary>One spell. The object's name is its id.</summary>
public class SpellData : Component
{
    public int levelCurrent;
    public int levelMaximum = 5;

    public string Id => Name;
}
