using Shoalkin.Engine.Animation;

/// <summary>A member of the older generation's family.</summary>
public sealed class FamilyMember : Component, IEater
{
    public FamilyManager_Legacy.FamilyMemberData SaveData { get; set; } = new();

    public DamageTaker_Legacy DamageTaker => SceneObject.Get<DamageTaker_Legacy>();

    public float QueuedFoodTotalHealth { get; set; }

    public Vector3 Position => Transform.Position;

    public float HealthPart => DamageTaker.CurHealthPart;

    /// <summary>That of the body it has in its present stage.</summary>
    public Animator? Animator => SceneObject.FindInChildren<Animator>();

    public void Eat(IFood food, Action<bool, IFood>? endCallback) => throw new NotImplementedException();

    public void RestoreHealthByFood(float healthDeltaPart) => DamageTaker.Heal(DamageTaker.MaxHealth * healthDeltaPart);

    public IEnumerable<IFood> GetEatQueue() => throw new NotImplementedException();
}
