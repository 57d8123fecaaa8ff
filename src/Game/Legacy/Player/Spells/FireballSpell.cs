/// <summary>Burning balls that circle around the player.</summary>
public sealed class FireballSpell(FireballData fireballData) : Spell(fireballData)
{
    public event EventHandler<HitEventArgs>? Hit;

    /// <summary>Each ball by the anchor of its effects.</summary>
    public Dictionary<VFXTarget, SceneObject> VfxTargetToBallTrigger { get; } = [];

    public Dictionary<SceneObject, int> BallToIndex { get; } = [];

    public bool NeedBallsGraphic => IsEnabled || IsDemonstrationActive;

    /// <summary>Where a ball is at a time.</summary>
    public (Vector3 Position, Quaternion Rotation) CalculateBallTransform(float time, int index, int count) => throw new NotImplementedException();

    public readonly record struct HitEventArgs(int ballIndex, DamageTaker_Legacy target);
}
