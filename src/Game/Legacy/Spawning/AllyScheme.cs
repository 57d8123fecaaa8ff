/// <summary>One kind of ally. The object's name is its id.</summary>
public sealed class AllyScheme : Component
{
    public string Id => Name;
}
