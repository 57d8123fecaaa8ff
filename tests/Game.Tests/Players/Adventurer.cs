using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Lives as a careless newcomer does: looks around a lot, eats when hungry, picks up what glitters near it, goes for whoever
/// comes its way, has children and buys looks as soon as it can, and bites to the end. An idle one lives the same but never
/// bites. A clumsy one looks up now and then only: it bites for a while, or swims straight back if somebody is about to strike
/// just then. A skilled one wastes no time, comes from behind, darts in and out, chooses whom to fight, and leaves early enough
/// to heal. A human one does the same, but needs longer to see what comes, and now and then overlooks it.
/// </summary>
public sealed class Adventurer(RootModel model, Adventurer.Skill skill)
{
    /// <summary>Seconds between what a player sees and what it does. Humans are slower.</summary>
    private const float ReactionTime = 0.3f, QuickestReaction = 0.35f, SlowestReaction = 0.5f;

    /// <summary>So many of the blows at them humans do not see coming.</summary>
    private const float Overlooked = 1 / 8f;

    /// <summary>Seconds between two looks of a clumsy one.</summary>
    private const float QuickestLook = 1.2f, SlowestLook = 2.5f;

    private readonly bool isSkilled = skill >= Skill.Human;

    /// <summary>How far away it notices what is small.</summary>
    private readonly float sight = skill >= Skill.Human ? 55 : 30;

    private readonly PlayerModel player = model.player;
    private readonly SimplePlayer swimmer = new(model);
    private readonly ChildBirthController births = ProjectContext.Container!.Resolve<ChildBirthController>();
    private readonly NpcRegistry npcs = ProjectContext.Container!.Resolve<NpcRegistry>();

    /// <summary>Who draws back to strike at the player, and when it does something about that.</summary>
    private readonly Dictionary<NpcModel, float> threats = [];
    private Vector3 escape;
    private float endOfEscape;
    private Vector3 wayPoint;
    private float nextChoice;
    private Vector3? goal;

    /// <summary>Its last goal.</summary>
    private Vector3 wanted;
    private float goalSince;

    /// <summary>Where it did not get to, the last few.</summary>
    private readonly Queue<Vector3> givenUp = new();
    private bool isRecovering;
    private float lastLook, nextLook;
    private bool isBackingOff;

    public enum Skill
    {
        None,
        Simple,
        Clumsy,
        Human,
        Good,
    }

    private Vector3 Place => player.movement.Position;

    private bool IsReady => Health >= (isSkilled ? 60 : 25);

    private float Health => player.combat.damageTaker.CurHealthPerc;

    /// <summary>To be called before each frame.</summary>
    public void Act()
    {
        Tovik.Input.MoveInput = Vector2.Zero;
        Tovik.Input.isAscending = Tovik.Input.isDescending = false;
        SimplePlayer.TakeTalents();
        if (!player.combat.damageTaker.IsAlive || player.satiety.isEating) { return; }
        if (player.combat.IsInCombat) { Fight(); }
        else { Explore(); }
    }

    /// <summary>To be called before each frame of a fight.</summary>
    public void Fight()
    {
        isRecovering = isSkilled && Health < (isRecovering ? 60 : 40);
        if (isRecovering)
        {
            var enemies = Enemies().Where(npc => Vector3.Distance(npc.movement.Position, Place) < 20).ToList();
            if (enemies.Count > 0)
            {
                var away = Place - enemies.Aggregate(Vector3.Zero, static (sum, npc) => sum + npc.movement.Position) / enemies.Count;
                swimmer.SwimTo(Place + (away with { Y = 0 }).Normalized() * 25);
            }
            return;
        }
        if (skill is Skill.None) { return; }
        if (skill is Skill.Simple)
        {
            // It holds the key, which leads it up to the enemy.
            Tovik.Input.OnAttack();
            return;
        }
        var wayOut = FindWayOut();
        if (skill == Skill.Clumsy)
        {
            GoOn(isInDanger: wayOut is not null);
            return;
        }
        if (wayOut is { } way) { (escape, endOfEscape) = ((way with { Y = 0 }).Normalized() * 8, Time.Now + (skill == Skill.Human ? QuickestReaction : 0)); }
        // That the danger is over has to be seen, too.
        if (wayOut is not null || Time.Now < endOfEscape)
        {
            swimmer.SwimTo(Place + escape);
            return;
        }
        Attack();
    }

    private void Attack()
    {
        Bite();
        // No nearer than it must.
        if (player.combat.HasAttackTarget) { return; }
        var target = Enemies().Where(npc => Vector3.Distance(npc.movement.Position, Place) < 15).MinBy(static npc => npc.combat.damageTaker.CurHealth);
        if (target is not null) { swimmer.SwimTo(target.movement.Position); }
    }

    /// <summary>With what it is at, until it looks up again.</summary>
    private void GoOn(bool isInDanger)
    {
        if (Time.Now >= nextLook) { (isBackingOff, lastLook, nextLook) = (isInDanger, Time.Now, Time.Now + Dice.Float(QuickestLook, SlowestLook)); }
        if (isBackingOff) { Tovik.Input.MoveInput = -Vector2.UnitY; }
        else if (Time.Now < (lastLook + nextLook) / 2) { Attack(); }
    }

    /// <summary>Away from somebody who draws back to strike at the player, or out of its lane, once there was time to see it.</summary>
    private Vector3? FindWayOut()
    {
        foreach (var npc in Enemies())
        {
            var dealer = npcs.NpcModelToController[npc].DamageDealer;
            if (dealer.Victim != player.combat.damageTaker) { threats.Remove(npc); }
            else if (!threats.TryGetValue(npc, out float reaction)) { threats[npc] = Time.Now + React(); }
            else if (Time.Now > reaction)
            {
                var way = Place - npc.movement.Position;
                if (dealer.Lane is not { } lane) { return way; }
                var aside = Vector3.Cross(lane.Direction, Vector3.UnitY);
                return Vector3.Dot(way, aside) < 0 ? -aside : aside;
            }
        }
        return null;
    }

    private float React()
    {
        if (skill != Skill.Human) { return ReactionTime; }
        return Dice.Float(0, 1) < Overlooked ? float.PositiveInfinity : Dice.Float(QuickestReaction, SlowestReaction);
    }

    private void Bite()
    {
        if (player.combat.HasAttackTarget && skill != Skill.None) { Tovik.Input.OnAttack(); }
    }

    private void Explore()
    {
        if (births.CanMakeChild()) { births.MakeChild(); }
        Dress();
        if (player.satiety.NormalizedSatiety < 0.9f && player.IsMealNext)
        {
            Tovik.Input.OnEat();
            return;
        }
        if (IsReady) { Bite(); }
        if (isSkilled && Health < 70 && isRecovering && player.satiety.NormalizedSatiety > 0.4f) { return; }
        isRecovering = false;
        if (Time.Now >= nextChoice || (goal is { } near && Vector3.Distance(near, Place) < 2))
        {
            bool looksAround = !isSkilled && Dice.Float(0, 100) < 30;
            goal = looksAround ? null : Choose();
            nextChoice = Time.Now + (looksAround ? 4 : 1);
            // Whoever has looked around goes on as before.
            if (goal is { } choice && Vector3.Distance(choice, wanted) > 5) { goalSince = Time.Now; }
            wanted = goal ?? wanted;
            // Nobody tries for ever, as to get through the roof of a cave.
            if (Time.Now - goalSince > 40 && goal is { } vain)
            {
                givenUp.Enqueue(vain);
                if (givenUp.Count > 8) { givenUp.Dequeue(); }
            }
        }
        if (goal is { } place) { swimmer.SwimTo(place); }
    }

    private Vector3 Choose()
    {
        if (player.satiety.NormalizedSatiety < 0.4f && Nearest(model.foodSystem.SpawnedFood.Select(static food => food.Position)) is { } meal) { return meal; }
        if (Nearest(ResourceSpawner.Required.SpawnDatas.Select(static coin => coin.GetWorldPosition())) is { } coin) { return coin; }
        if (QuestSpawner.Required.ActiveQuest is HuntArchetypeQuest hunt
            && Nearest(Enemies().Where(npc => npc.ArchetypeId == hunt.ArchetypeId && Health > 50).Select(static npc => npc.movement.Position)) is { } wanted) { return wanted; }
        // Whoever plays well does what the quest's card says.
        if (isSkilled && IsReady && QuestSpawner.Required.ActiveQuest is { } quest && quest.FindNearest(Place) is { } task)
        {
            return quest is HuntQuest && Vector3.Distance(task, Place) < sight ? ComeFromBehind(task) : task;
        }
        var might = MightManager.Required;
        float limit = !IsReady || (!isSkilled && Dice.Float(0, 100) > 60) ? 0 : isSkilled ? might.PlayerFamilyMight : float.MaxValue;
        var prey = Enemies().Where(npc => MightOf(npc) <= limit).Select(static npc => npc.movement.Position);
        if (Nearest(prey) is { } hunted) { return isSkilled ? ComeFromBehind(hunted) : hunted; }
        if (wayPoint == default || Vector3.Distance(wayPoint, Place) < 12 || Dice.Float(0, 100) < 1.5f)
        {
            // With nothing to do in sight it looks at the quest's card, which says where to go.
            var errand = IsReady && Dice.Float(0, 100) < 60 ? QuestSpawner.Required.ActiveQuest?.FindNearest(Place) : null;
            wayPoint = errand ?? HabitatArea.Instances.Random()!.Transform.Position;
        }
        return wayPoint;
    }

    /// <summary>The way to somebody who looks where it swims: round it first, if need be.</summary>
    private Vector3 ComeFromBehind(Vector3 place)
    {
        var prey = Enemies().MinBy(npc => Vector3.DistanceSquared(npc.movement.Position, place))!;
        var ahead = (Vector3.Transform(Vector3.UnitZ, prey.movement.Rotation) with { Y = 0 }).Normalized();
        var way = (Place - place) with { Y = 0 };
        bool isBehind = Vector3.Dot(ahead, way.Normalized()) < -0.3f;
        return isBehind || way.Length() < 4 ? place : place - (ahead * 8);
    }

    private Vector3? Nearest(IEnumerable<Vector3> places)
    {
        Vector3? nearest = null;
        float distance = sight;
        foreach (var place in places)
        {
            // What it has set its heart on stays in its sight.
            float way = Vector3.Distance(place, Place) * (Vector3.Distance(place, wanted) < 2 ? 0.4f : 1);
            if (way < distance && !givenUp.Any(vain => Vector3.Distance(place, vain) < 6)) { (nearest, distance) = (place, way); }
        }
        return nearest;
    }

    private IEnumerable<NpcModel> Enemies() => model.npcSystem.SpawnedNpcs.Where(npc =>
        npc.combat.damageTaker.IsAlive && !player.family.npcToFamilyMemberModel.ContainsKey(npc));

    private static float MightOf(NpcModel npc) =>
        MightManager.Required.CalculateMight(npc.combat.damageTaker.MaxHealth, npc.combat.damageDealer.attackPower);

    private static void Dress()
    {
        var looks = SkinManager.Required;
        if (looks.Skins.Find(look => looks.CanBuySkin(look) && looks.CanAffordSkin(look)) is not { } wanted) { return; }
        looks.BuySkin(wanted);
        looks.SetSkinForAll(wanted);
    }
}
