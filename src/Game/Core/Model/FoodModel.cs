/// <summary>One piece of food, in the world or not.</summary>
public sealed class FoodModel : IMovementModel, IExternalPanelTarget
{
    public FoodType foodType;

    /// <summary>Satiety, experience and health that it gives.</summary>
    public float satiety, xp, hp;

    /// <summary>Radius of the zone in which it can be eaten.</summary>
    public float scaledTriggerRadius;

    public event EventHandler<EatenEventArgs>? Eaten;

    public bool IsEaten { get; private set; }

    public Vector3 Position { get; set; }

    public Vector3 Center { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 LocalScale { get; set; }

    /// <summary>Only the first call counts.</summary>
    public void Eat()
    {
        if (IsEaten) { return; }
        IsEaten = true;
        Eaten?.Invoke(this, new EatenEventArgs(this));
    }

    public readonly record struct EatenEventArgs(FoodModel food);
}
