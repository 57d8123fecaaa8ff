using Shoalkin.Engine.Graphics;

/// <summary>All who fight around the player or go with it. They make room for each other, and step off the dead, so that no head stands in a belly.</summary>
public sealed class Melee(Player_Legacy player)
{
    /// <summary>Metres from the player. Farther away nobody sees whether bodies touch.</summary>
    private const float reach = 14;

    /// <summary>Metres that stay between two of them: whoever bites leaps ahead by more than that.</summary>
    private const float berth = 0.1f;

    /// <summary>The same beside the dead, who stretch out their legs.</summary>
    private const float berthOfDead = 0.3f;

    /// <summary>The share of an overlap that is undone in a second.</summary>
    private const float haste = 30;

    /// <summary>Metres per second. Whoever is shoved steps aside and does not fly.</summary>
    private const float fastest = 5;

    /// <summary>The same in peace, off the dead, for whoever stands there: it is in no hurry.</summary>
    private const float leisurely = 2;

    /// <summary>Between the middles of two that touch, metres.</summary>
    private const float farthest = 4;

    private readonly List<Body> bodies = [];

    /// <summary>Whether two are as near to each other as they get: large ones are so while their middles are still far apart.</summary>
    public static bool Touch(MeshRenderer one, DamageTaker_Legacy other)
    {
        if ((one.Transform.Position - other.Transform.Position).IsLonger(farthest)) { return false; }
        var skin = other switch
        {
            NPCDamageTaker_Legacy taker => taker.Npc.MeshRenderer,
            FamilyMemberDamageTaker taker => taker.FamilyMember.MeshRenderer,
            _ => PlayerSpawner_Legacy.Player!.MeshRenderer!,
        };
        BodyStick.WayBetween(one, skin, out float gap);
        return gap < 2 * berth;
    }

    /// <summary>Lets everybody step out of everybody else, for one frame.</summary>
    /// <returns>The way that is left to a player who stands there. Friends leave it none.</returns>
    public Vector3 MakeRoom(float deltaTime)
    {
        Gather();
        var own = new Body(player.MeshRenderer!, player.Transform, IsFriend: false, GivesWay: true);
        var wayOut = Vector3.Zero;
        for (int i = 0; i < bodies.Count; i++)
        {
            var body = bodies[i];
            // A player that leaps over somebody touches nobody.
            bool isAbove = player.Transform.Position.Y > body.Skin.WorldBounds.Center.Y;
            if (!isAbove && !body.SlipsPast) { wayOut += Part(body, own with { GivesWay = !body.IsFriend }, deltaTime); }
            for (int j = 0; j < i; j++) { bodies[j].Owner.Position += Part(body, bodies[j], deltaTime); }
        }
        return wayOut;
    }

    /// <summary>Moves the first, and says how the second has to move.</summary>
    private Vector3 Part(in Body one, in Body other, float deltaTime)
    {
        if ((one.Owner.Position - other.Owner.Position).IsLonger(farthest)) { return Vector3.Zero; }
        var way = BodyStick.WayBetween(other.Skin, one.Skin, out float gap);
        bool isOffDead = one.IsDead || other.IsDead;
        float overlap = (isOffDead ? berthOfDead : berth) - gap;
        if (overlap < 0) { return Vector3.Zero; }
        bool isLeisurely = isOffDead && !player.HasOpponent && !one.IsOnTheMove && !other.IsOnTheMove;
        way *= MathF.Min(overlap * MathF.Min(haste * deltaTime, 1), (isLeisurely ? leisurely : fastest) * deltaTime);
        one.Owner.Position += way * one.ShareAgainst(other);
        return -way * other.ShareAgainst(one);
    }

    private void Gather()
    {
        bodies.Clear();
        if (EnemySpawner_Legacy.Instance is { } enemies)
        {
            foreach (var npc in enemies.SpawnedNPCs)
            {
                if (npc.DamageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Dying)
                {
                    if (IsWithinReach(npc.Transform.Position)) { bodies.Add(new Body(npc.MeshRenderer, npc.Transform, IsFriend: false, GivesWay: true, IsDead: true, IsOnTheMove: true)); }
                    continue;
                }
                // In peace only the pack makes room: nobody shoves others who live there.
                if (!player.HasOpponent && npc.Squad is not { IsCompanion: true }) { continue; }
                // Whoever has taken aim strikes from where it said, and whoever eats stays at its food.
                bool givesWay = npc.IsSetPathAndWarpAllowed && !npc.DamageDealer.HasAimed && npc.Squad?.CurrentStateId != SquadState_Legacy.Id.Eat;
                bool isFriend = npc.Squad is { IsFriendly: true };
                // A small friend on its way to the enemy would get stuck behind the player.
                bool slipsPast = player.HasOpponent && isFriend && npc.NavMeshAgent_Legacy is { HasPath: true, IsStopped: false };
                if (IsNear(npc.DamageTaker)) { bodies.Add(new Body(npc.MeshRenderer, npc.Transform, isFriend, givesWay, slipsPast, IsOnTheMove: IsRunning(npc.NavMeshAgent_Legacy))); }
            }
        }
        foreach (var dead in NPCDeadBody.Instances)
        {
            if (IsWithinReach(dead.Position)) { bodies.Add(new Body(dead.MeshRenderer, dead.Transform, IsFriend: false, GivesWay: false, IsDead: true)); }
        }
        if (FamilySpawner_Legacy.Instance is not { } family) { return; }
        foreach (var member in family.SpawnedFamily)
        {
            bool givesWay = member.IsSetPathAndWarpAllowed && !member.DamageTaker.IsInjured && member.StateController.CurStateId != FamilyMemberState.Id.Eat;
            if (IsNear(member.DamageTaker)) { bodies.Add(new Body(member.MeshRenderer, member.Transform, IsFriend: true, givesWay, IsOnTheMove: IsRunning(member.NavMeshAgent))); }
        }
    }

    private bool IsNear(DamageTaker_Legacy other) => other.IsAlive && IsWithinReach(other.Transform.Position);

    private static bool IsRunning(NavAgent agent) => agent.Velocity.IsLonger(leisurely);

    private bool IsWithinReach(Vector3 place) => (place - player.Transform.Position).IsShorter(reach);

    private readonly record struct Body(MeshRenderer Skin, Transform Owner, bool IsFriend, bool GivesWay, bool SlipsPast = false, bool IsDead = false, bool IsOnTheMove = false)
    {
        /// <summary>Whoever falls slides off the others: they have a fight to go on with.</summary>
        private float Weight => MathF.Pow(Skin.LocalBounds.Size.Z * Skin.Transform.Scale.Z, 3) * (IsDead && IsOnTheMove ? 0.01f : 1);

        /// <summary>How much of the way out falls to this body: the heavier one moves less.</summary>
        public float ShareAgainst(in Body other) => !GivesWay ? 0 : !other.GivesWay ? 1 : other.Weight / (Weight + other.Weight);
    }
}
