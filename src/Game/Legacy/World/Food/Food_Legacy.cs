/// <summary>A piece of food of the older generation.</summary>
public sealed class Food_Legacy : Item, IFood
{
    public bool IsEaten { get; private set; }

    /// <summary>It does no harm.</summary>
    public bool IsEdible => FoodTemplate.edible;

    public string TemplateName => throw new NotImplementedException();

    public Vector3 Position => Transform.Position;

    public Vector3 Center => throw new NotImplementedException();

    /// <summary>The older generation has no hunger, only wounds.</summary>
    public float Satiety => 0;

    public float Health => FoodTemplate.health;

    public float Experience => FoodTemplate.experience;

    public void CountAsEaten()
    {
        IsEaten = true;
        Unspawn();
    }
}
