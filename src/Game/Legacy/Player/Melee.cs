using Shoalkin.Engine.Graphics;

/// <summary>
/// All animals around the player, and who of them may be pushed. They run into nobody whom they touch, make room for each
/// other, and step off the dead, so that no head stands in a belly.
/// </summary>
public sealed class Melee(Player_Legacy player)
{
    /// <summary>Metres from the player. Farther away nobody sees whether bodies touch.</summary>
    private const float reach = 14;

    /// <summary>Metres that stay between two of them: whoever bites leaps ahead by more than that.</summary>
    private const float berth = 0.1f;

    /// <summary>The same beside the dead, who stretch out their legs.</summary>
    private const float berthOfDead = 0.3f;

    /// <summary>The share of an overlap that is undone in a second.</summary>
    private const float haste = 12;

    /// <summary>Metres per second. Whoever is shoved steps aside and does not fly.</summary>
    private const float fastest = 5;

    /// <summary>The same in peace, off the dead, for whoever stands there: it is in no hurry.</summary>
    private const float leisurely = 2;

    /// <summary>Between the middles of two that touch, metres.</summary>
    private const float farthest = 4;

    /// <summary>As they were at the beginning of this frame.</summary>
    public List<Body> Bodies { get; } = [];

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
        var own = new Body(player.MeshRenderer!, player.Transform, Agent: null, GivesWay: true);
        var wayOut = Vector3.Zero;
        for (int i = 0; i < Bodies.Count; i++)
        {
            var body = Bodies[i];
            // A player that leaps over somebody touches nobody.
            bool isAbove = player.Transform.Position.Y > body.Skin.WorldBounds.Center.Y;
            if (!isAbove && !body.SlipsPast) { wayOut += Part(body, own with { GivesWay = !body.IsFriend }, deltaTime); }
            for (int j = 0; j < i; j++) { Bodies[j].Owner.Position += Part(body, Bodies[j], deltaTime); }
        }
        return wayOut;
    }

    /// <summary>Moves the first, and says how the second has to move.</summary>
    private Vector3 Part(in Body one, in Body other, float deltaTime)
    {
        if (!(one.GivesWay || other.GivesWay) || (one.Owner.Position - other.Owner.Position).IsLonger(farthest)) { return Vector3.Zero; }
        var way = BodyStick.WayBetween(other.Skin, one.Skin, out float gap);
        bool isOffDead = one.IsDead || other.IsDead;
        float overlap = (isOffDead ? berthOfDead : berth) - gap;
        if (overlap < 0) { return Vector3.Zero; }
        bool isLeisurely = isOffDead && !player.HasOpponent && !one.IsOnTheMove && !other.IsOnTheMove;
        float closeness = MathF.Min(overlap / berth, 1);
        one.TurnAside(way * closeness);
        other.TurnAside(-way * closeness);
        way *= MathF.Min(overlap * MathF.Min(haste * deltaTime, 1), (isLeisurely ? leisurely : fastest) * deltaTime);
        one.Owner.Position += way * one.ShareAgainst(other);
        return -way * other.ShareAgainst(one);
    }

    private void Gather()
    {
        Bodies.Clear();
        if (EnemySpawner_Legacy.Instance is { } spawner)
        {
            foreach (var npc in spawner.SpawnedNPCs) { Add(npc); }
        }
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SpawnedFamily)
            {
                if (!member.DamageTaker.IsAlive || !IsWithinReach(member.Position)) { continue; }
                bool givesWay = member.IsSetPathAndWarpAllowed && !member.DamageTaker.IsInjured && member.StateController.CurStateId != FamilyMemberState.Id.Eat;
                Bodies.Add(new Body(member.MeshRenderer, member.Transform, member.NavMeshAgent, givesWay, IsFriend: true));
            }
        }
        foreach (var dead in NPCDeadBody.Instances)
        {
            if (IsWithinReach(dead.Position)) { Bodies.Add(new Body(dead.MeshRenderer, dead.Transform, Agent: null, GivesWay: false, IsDead: true)); }
        }
    }

    private void Add(NPC_Legacy npc)
    {
        if (!IsWithinReach(npc.Position)) { return; }
        var agent = npc.NavMeshAgent_Legacy;
        if (npc.DamageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Dying) { Bodies.Add(new Body(npc.MeshRenderer, npc.Transform, agent, GivesWay: true, IsDead: true, IsFalling: true)); }
        if (!npc.DamageTaker.IsAlive) { return; }
        bool isFriend = npc.Squad is { IsFriendly: true };
        // A small friend on its way to the enemy would get stuck behind the player.
        bool slipsPast = player.HasOpponent && isFriend && agent is { HasPath: true, IsStopped: false };
        Bodies.Add(new Body(npc.MeshRenderer, npc.Transform, agent, GivesWay(npc), isFriend, slipsPast));
    }

    /// <summary>
    /// In peace only friends do: nobody shoves others who live there. Whoever has taken aim strikes from where it said, and
    /// whoever eats stays at its food.
    /// </summary>
    private bool GivesWay(NPC_Legacy npc) =>
        (player.HasOpponent || npc.Squad is { IsFriendly: true })
        && npc.IsSetPathAndWarpAllowed && !npc.DamageDealer.HasAimed && npc.Squad?.CurrentStateId != SquadState_Legacy.Id.Eat;

    private bool IsWithinReach(Vector3 place) => (place - player.Transform.Position).IsShorter(reach);

    /// <param name="Agent">None for the player and the dead.</param>
    /// <param name="GivesWay">It can be pushed.</param>
    /// <param name="SlipsPast">The player does not keep it from its way.</param>
    /// <param name="IsFalling">It was just beaten, and slides off the others: they have a fight to go on with.</param>
    public readonly record struct Body(
        MeshRenderer Skin, Transform Owner, NavAgent? Agent, bool GivesWay, bool IsFriend = false, bool SlipsPast = false, bool IsDead = false, bool IsFalling = false)
    {
        public bool IsOnTheMove { get; } = IsFalling || Agent?.Velocity.IsLonger(leisurely) == true;

        private float Weight => MathF.Pow(Skin.LocalBounds.Size.Z * Skin.Transform.Scale.Z, 3) * (IsFalling ? 0.01f : 1);

        /// <summary>How much of the way out falls to this body: the heavier one moves less.</summary>
        public float ShareAgainst(in Body other) => !GivesWay ? 0 : !other.GivesWay ? 1 : other.Weight / (Weight + other.Weight);

        /// <summary>Whoever went on into the other would be in it again and again.</summary>
        /// <param name="way">Off the other, 1 metre long if they touch, and shorter the farther apart they are.</param>
        public void TurnAside(Vector3 way)
        {
            if (GivesWay && Agent is not null) { Agent.Velocity -= way * MathF.Min(Vector3.Dot(Agent.Velocity, way), 0); }
        }
    }
}
