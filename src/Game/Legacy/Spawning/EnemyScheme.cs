/// <summary>One kind of enemy of the older generation. The object's name is its id.</summary>
public sealed class EnemyScheme : Component
{
    public string archetypeId = "";
    public EnemyRank rank;

    public string Id => Name;
}
