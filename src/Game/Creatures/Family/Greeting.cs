using Tovik;

/// <summary>A member of the family that is glad comes round to the front of a resting player, looks at it and shows its joy.</summary>
public sealed class Greeting(PlayerMovementModel playerMovement, FamilyModel familyModel)
{
    /// <summary>Between the middles of the two bodies, metres.</summary>
    private const float distance = 2.6f;

    /// <summary>So near to its place it is there, metres.</summary>
    private const float precision = 0.6f;

    /// <summary>Seconds for which it stays there.</summary>
    private const float joyTime = 2.5f;

    /// <summary>Degrees between its nose and the player within which it looks at it.</summary>
    private const float regard = 25;

    private readonly Timer searchTimer = new(0.3f, Timer.StartState.Expired);
    private bool hasGreeted;

    /// <summary>To be called every frame.</summary>
    /// <returns>Whether the member is busy with it.</returns>
    public bool Update(Npc member, bool isPlayerResting, float deltaTime)
    {
        if (!isPlayerResting || member.FamilyMember is not { } relative || Time.Now >= relative.gladUntil)
        {
            hasGreeted = false;
            return false;
        }
        if (!hasGreeted && Approach(member, deltaTime)) { return true; }
        member.NavAgent.Stop(withResetPath: true);
        member.NavAgent.RotateToward(playerMovement.Position, deltaTime);
        var way = (playerMovement.Position - member.Transform.Position) with { Y = 0 };
        if (hasGreeted || Angles.Between(member.Transform.Forward, way) > regard) { return true; }
        hasGreeted = true;
        relative.gladUntil = Time.Now + joyTime;
        familyModel.NotifyGreeted(relative);
        return true;
    }

    /// <returns>Whether there is still some way to go.</returns>
    private bool Approach(Npc member, float deltaTime)
    {
        var place = BeforeTheEyes.FindPlace(playerMovement.Position, member.Transform.Position, distance);
        if (((place - member.Transform.Position) with { Y = 0 }).IsShorter(precision)) { return false; }
        searchTimer.Tick(deltaTime);
        if (!searchTimer.Expired) { return true; }
        searchTimer.Restart();
        member.NavAgent.StoppingDistance = 0;
        member.NavAgent.SetDestination(place, asyncPathCalculation: false, samplePosition: true);
        return true;
    }
}
