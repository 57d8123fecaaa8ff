namespace Shoalkin.Content;

/// <summary>A mighty animal that stands about turns to a wolf near by, and so sees it. Only who comes from behind is not noticed.</summary>
internal sealed class Wariness : Component
{
    /// <summary>Metres. So far they see.</summary>
    private const float Distance = 16;

    /// <summary>Degrees from straight ahead up to which it notices somebody.</summary>
    private const float Sector = 125;

    protected override void OnUpdate()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { IsAlive: true, DamageTaker.IsInSafeZone: false } wolf) { return; }
        foreach (var squad in EnemySpawner_Legacy.Required.SpawnedSquads)
        {
            if (squad is not { IsEnemy: true, CurrentStateId: SquadState_Legacy.Id.Patrol }) { continue; }
            foreach (var member in squad.AliveMembers)
            {
                bool isAtLeisure = member.Rank == EnemyRank.MiniBoss && member.NavMeshAgent_Legacy.Velocity == Vector3.Zero && !member.AnimatorController.IsInExtraIdle;
                if (isAtLeisure && IsNoticed(wolf.Transform.Position - member.Position, member.Forward)) { member.StateController.LookAt(wolf.Transform.Position, Time.Delta); }
            }
        }
    }

    private static bool IsNoticed(Vector3 way, Vector3 ahead) => way.IsShorter(Distance) && Angles.Between(ahead with { Y = 0 }, way with { Y = 0 }) < Sector;
}
