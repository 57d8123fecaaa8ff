/// <summary>A piece of food of the older generation.</summary>
public sealed class Food_Legacy : Item, IFood
{
    public bool IsEaten { get; private set; }

    /// <summary>It does no harm.</summary>
    public bool IsEdible => FoodTemplate.edible;

    public string TemplateName => SceneObject.Template?.Name ?? Name;

    public Vector3 Position => Transform.Position;

    public Vector3 Center => MeshRenderers[0].WorldBounds.Center;

    /// <summary>The older generation has no hunger, only wounds.</summary>
    public float Satiety => 0;

    public float Health => FoodTemplate.health;

    public float Experience => FoodTemplate.experience;

    public override void Spawn(FoodSpawnPoint_Legacy? spawnPoint, FoodSpawner_Legacy.UnspawnHandler? unspawnCallback)
    {
        IsEaten = false;
        base.Spawn(spawnPoint, unspawnCallback);
    }

    public void CountAsEaten()
    {
        IsEaten = true;
        Unspawn();
    }
}
