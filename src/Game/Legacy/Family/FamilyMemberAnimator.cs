/// <summary>Moves the body of a member of the family.</summary>
public sealed class FamilyMemberAnimator : Component
{
    // Slower steps would look like slow motion.
    public float adultMinMoveSpeed = 2;
    public float cubMinMoveSpeed = 2;

    public bool IsEatingAnimation => throw new NotImplementedException();

    public bool IsDrinkingAnimation => throw new NotImplementedException();

    public bool IsInIdle => throw new NotImplementedException();

    /// <summary>Lies and breathes.</summary>
    public bool IsInSleepCycle => throw new NotImplementedException();

    /// <summary>Neither lies down, nor sleeps, nor gets up.</summary>
    public bool IsOutOfSleep => throw new NotImplementedException();

    public bool IsInExtraIdle => throw new NotImplementedException();

    public void PlayEatAnimation() => throw new NotImplementedException();

    public void StopEatAnimation() => throw new NotImplementedException();

    public void PlayDrinkAnimation() => throw new NotImplementedException();

    public void StopDrinkAnimation() => throw new NotImplementedException();

    public void PlaySleepAnimation() => throw new NotImplementedException();

    public void StopSleepAnimation() => throw new NotImplementedException();

    public void SetIdleAnimation(int idleType) => throw new NotImplementedException();

    /// <summary>A child growls at its parents' prey.</summary>
    public void PlayChildWarning() => throw new NotImplementedException();

    public void PlayJumpAnimation() => throw new NotImplementedException();
}
