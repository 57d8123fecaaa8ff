using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Lives in the forest as somebody does who does whatever is nearest: it hunts, digs, opens chests, brings cubs and strangers
/// what they ask for, eats when it is wounded, and has cubs as soon as it can. An idle one lives the same but never bites.
/// </summary>
public sealed class ForestAdventurer(WolfFighter.Manner manner)
{
    /// <summary>How far away it notices things, metres.</summary>
    private const float Sight = 35;

    private readonly WolfWalker walker = new();
    private readonly WolfFighter fighter = new();

    /// <summary>Where it did not get to, the last few.</summary>
    private readonly Queue<Vector3> givenUp = new();

    private Vector3? goal;
    private Vector3 wayPoint;
    private float nextChoice;
    private float goalSince;
    private float nextPress;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static Vector3 Place => Wolf.Transform.Position;

    private static IEnumerable<NPC_Legacy> Enemies => EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc is { IsEnemy: true, DamageTaker.IsAlive: true });

    private static ItemTypeId? Load => (Wolf.Picker.PickedItem as Food_Legacy)?.FoodTemplate.Id;

    /// <summary>Who is fed with what, and where it is.</summary>
    private static IEnumerable<(ItemTypeId Wish, Vector3 Place)> Wishes
    {
        get
        {
            foreach (var cub in FamilySpawner_Legacy.Required.SpawnedChildren)
            {
                if (Enum.TryParse(cub.DemandsController.CurrentDemand, out ItemTypeId wish)) { yield return (wish, cub.Position); }
            }
            foreach (var stranger in AllySpawner.Required.HungryAllySpawnDatas)
            {
                if (AllyDemandGenerator.Required.AllyToDemand.TryGetValue(stranger, out var wish)) { yield return (wish, stranger.GetWorldPosition()); }
            }
        }
    }

    /// <summary>To be called before each frame.</summary>
    public void Act()
    {
        if (!Wolf.CanMove || !Wolf.DamageTaker.IsAlive || IsBusy()) { WolfPilot.Stop(); }
        else if (Wolf.DamageDealer.IsInCombat) { Fight(); }
        // Easy prey does not begin a fight.
        else if (Wolf.DamageDealer.HasAttackTarget && manner != WolfFighter.Manner.Nothing) { fighter.Act(manner); }
        else
        {
            // A fight that is over leaves its keys held: ahead and back at once, nobody gets anywhere.
            if (goal is null) { WolfPilot.Stop(); }
            if (!Use()) { Explore(); }
        }
    }

    private static bool IsBusy() =>
        Wolf is { Eater.IsEating: true } or { Drinker.IsDrinking: true } or { Digger.IsDigging: true } or { SleepController.IsSleeping: true };

    private void Fight()
    {
        goal = null;
        var enemy = EnemySpawner_Legacy.Required.SpawnedNPCs
            .Where(static npc => npc is { IsEnemy: true, Squad.IsInCombat: true, DamageTaker.IsAlive: true })
            .MinBy(static npc => Vector3.DistanceSquared(npc.Position, Place));
        if (enemy is null) { WolfPilot.Stop(); }
        else if (manner != WolfFighter.Manner.Nothing) { fighter.Act(manner); }
        // Nobody strikes who swims: a fight in a pool would last as long as it stays there.
        else if (Wolf.WaterFinder.IsSwimming) { walker.GoTo(FindLand()); }
        else if (Vector3.Distance(enemy.Position, Place) > 4) { WolfPilot.Steer(enemy.Position - Place); }
        else { WolfPilot.Stop(); }
    }

    private static Vector3 FindLand() =>
        HabitatArea_Legacy.Instances.Select(static area => area.Transform.Position).MinBy(static land => Vector3.DistanceSquared(land, Place));

    /// <summary>Presses the key of whatever can be done here. Says whether it did.</summary>
    private bool Use()
    {
        if (Time.Now < nextPress) { return false; }
        var key = Find();
        if (key is not { } found) { return false; }
        WolfPilot.Stop();
        Keys.Press(found);
        Loop.Step(1 / 30f);
        Keys.Release(found);
        nextPress = Time.Now + 1.5f;
        return true;

        static KeyCode? Find()
        {
            var wolf = Wolf;
            if (FamilyManager_Legacy.Instance is { } family && family.CurChildCount < family.MaxChildCount && wolf.FamilyCreator.CanMakeChild()) { return KeyCode.C; }
            if (wolf.GiftGiver.CanGiveGift) { return KeyCode.E; }
            if (wolf.FlockFeeder is { CanFeedFlock: true, NeedToFeedChild: true }) { return KeyCode.G; }
            if (wolf.SleepController.CanSleep) { return KeyCode.Z; }
            if (wolf.ChestController.CanOpenChest(withKey: true) || wolf.Digger.CanDig || wolf.Drinker.CanDrink) { return KeyCode.E; }
            if (wolf.DamageTaker.CurHealthPerc < 85 && wolf.Eater.CanEat()) { return KeyCode.E; }
            var thing = wolf.ItemFinder.NearestItemId;
            if (Load is null && wolf.Picker.CanPick && Wishes.Any(wish => wish.Wish == thing && Vector3.Distance(wish.Place, Place) < 70)) { return KeyCode.R; }
            return null;
        }
    }

    private void Explore()
    {
        if (goal is null || Time.Now >= nextChoice)
        {
            var choice = Choose();
            if (goal is not { } old || Vector3.Distance(old, choice) > 5) { goalSince = Time.Now; }
            (goal, nextChoice) = (choice, Time.Now + 1.5f);
            if (Time.Now - goalSince > 35)
            {
                givenUp.Enqueue(choice);
                if (givenUp.Count > 12) { givenUp.Dequeue(); }
                wayPoint = default;
            }
        }
        if (walker.GoTo(goal!.Value)) { WolfWalker.Head(goal.Value - Place); }
    }

    private Vector3 Choose()
    {
        bool isHurt = Wolf.DamageTaker.CurHealthPerc < 50;
        if (isHurt && FindFood(static kind => kind != ItemTypeId.InedibleMushroom, 60) is { } meal) { return meal; }
        if (Load is { } load && FindWhoWants(load) is { } hungry) { return hungry; }
        if (Nearest(ResourceSpawner_Legacy.Required.SpawnDatas.Select(static find => find.spawnPosition), Sight / 2) is { } find) { return find; }

        // How far away the hungry are from here must not matter: it would turn back halfway to their food.
        var gifts = FoodSpawner_Legacy.Required.SpawnDatas
            .Where(static food => Wishes.Any(wish => wish.Wish == food.id && Vector3.Distance(wish.Place, food.GetPosition()) < 50))
            .Select(static food => food.GetPosition());
        if (Load is null && Nearest(gifts, Sight) is { } gift) { return gift; }

        var heaps = HeapSpawner.Required.SpawnDatas.Select(static heap => heap.spawnPosition);
        bool hasKey = ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Key, 1);
        var chests = hasKey ? ChestSpawner.Required.SpawnDatas.Select(static chest => chest.spawnPosition) : [];
        if (Nearest(heaps.Concat(chests), Sight) is { } treasure) { return treasure; }

        var enemies = Enemies.Where(enemy => manner != WolfFighter.Manner.Nothing || !enemy.IsPrey).Select(static enemy => enemy.Position);
        if (!isHurt && Nearest(enemies, Sight) is { } prey) { return prey; }

        if (wayPoint == default || Vector3.Distance(wayPoint, Place) < 8)
        {
            var errand = Dice.Float(0, 100) < 70 && !isHurt ? QuestSpawner.Required.ActiveQuest?.FindNearest(Place) : null;
            wayPoint = errand ?? HabitatArea_Legacy.Instances.Random()!.Transform.Position;
        }
        return wayPoint;
    }

    private Vector3? FindFood(Func<ItemTypeId, bool> isWanted, float distance) =>
        Nearest(FoodSpawner_Legacy.Required.SpawnDatas.Where(food => isWanted(food.id)).Select(static food => food.GetPosition()), distance);

    private static Vector3? FindWhoWants(ItemTypeId thing)
    {
        var hungry = Wishes.Where(wish => wish.Wish == thing).Select(static wish => wish.Place).ToList();
        return hungry.Count > 0 ? hungry.MinBy(static place => Vector3.DistanceSquared(place, Place)) : null;
    }

    /// <summary>What lies in the boss's land is seen long before there is a way to it.</summary>
    private static bool IsBehindThorns(Vector3 place) =>
        PlayerManager_Legacy.Required.level < EnemySpawner_Legacy.Required.BossUnlockLevel && BossZone.Instance is { } land && land.Contains(place);

    private Vector3? Nearest(IEnumerable<Vector3> places, float distance)
    {
        Vector3? nearest = null;
        foreach (var place in places)
        {
            // What it has set its heart on stays in its sight.
            float way = Vector3.Distance(place, Place) * (goal is { } old && Vector3.Distance(place, old) < 2 ? 0.5f : 1);
            if (way < distance && !IsBehindThorns(place) && !givenUp.Any(vain => Vector3.Distance(place, vain) < 5)) { (nearest, distance) = (place, way); }
        }
        return nearest;
    }
}
