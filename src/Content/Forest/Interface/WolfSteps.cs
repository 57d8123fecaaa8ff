using System.Linq;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What a newcomer to the forest is told: to walk and look around first, then whatever can be done just now and was never
/// done before, and else what there is to look for.
/// </summary>
public sealed class WolfSteps : LessonCard
{
    /// <summary>Percent of the health below which wounds are worth a word.</summary>
    private const float Wounded = 60;

    /// <summary>Percent of the health below which somebody has almost lost its fight.</summary>
    private const float Beaten = 30;

    /// <summary>Metres from which on an enemy is somebody else's.</summary>
    private const float FightDistance = 12;

    /// <summary>Metres from which on a strong enemy is somebody to keep away from.</summary>
    private const float DangerDistance = 22;

    /// <summary>The level from which on nobody has to hear again what it has read.</summary>
    private const int BeginnersEnd = 3;

    /// <summary>Seconds after a fight in which one still knows where it began.</summary>
    private const float Wonder = 10;

    /// <summary>What lies in the picture has at least this cosine from the middle of the view.</summary>
    private const float InView = 0.75f;

    /// <summary>What new magic does.</summary>
    private static readonly string[] magic =
    [
        "WolfSteps/New_Fireball", "WolfSteps/New_Lightning", "WolfSteps/New_Shield", "WolfSteps/New_NatureSpirits", "WolfSteps/New_WingsOfLight",
        "Effects/Freshness_2Description", "Effects/Cheerfulness_2Description",
    ];

    private readonly WolfDeeds deeds = new();

    /// <summary>The names of spells that have run out, until it has read of them: several often do in one fight.</summary>
    private readonly List<string> faded = [];

    /// <summary>The nearest with whom it fights.</summary>
    private NPC_Legacy? foe;

    /// <summary>Has grown up, and has yet to show it.</summary>
    private FamilyManager_Legacy.FamilyMemberData? grown;

    private Item? carried;

    /// <summary>When it was last in a fight or let go of something to bite, in game time.</summary>
    private float lastFight = float.NegativeInfinity;

    protected override Deeds Deeds => deeds;

    protected override Moment Now
    {
        get
        {
            if (PlayerSpawner_Legacy.Player.OrNull() is not { CanMove: true }) { return Moment.Never; }
            // Whoever does something already need not be told to.
            if (Wolf.IsBusy) { return Moment.Meal; }
            if (!Wolf.DamageDealer.IsInCombat) { return Peace; }
            // Whoever is attacked from behind is not to hear of somebody far ahead.
            return foe is null || WolfFoes.IsAnyWithin(FightDistance, Wolf) ? Moment.Fight : Moment.FarFight;
        }
    }

    /// <summary>There the lines show where a blow will land. What is said in the boss's land stays until the fight.</summary>
    protected override bool IsGroundNeeded => OlderPanels.IsPlayerFighting || BossZone.Instance is { IsPlayerInside: true };

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static FamilyManager_Legacy Family => FamilyManager_Legacy.Required;

    /// <summary>It has yet to get out of the way of a blow. A beginner is reminded of it.</summary>
    private bool HasToDodge => !deeds.Has("Dart") && (PlayerManager_Legacy.Required.level < BeginnersEnd || !deeds.Has("WolfSteps/Dart"));

    private static bool IsWolfBeaten => Wolf.DamageTaker.CurHealthPerc < Beaten;

    protected override Lesson[] WriteLessons() =>
    [
        // Before it is too late.
        new("WolfSteps/Boss", Moment.Always, Often.Once, static () =>
            BossZone.Instance is { IsPlayerInside: true } && EnemySpawner_Legacy.Instance is { IsBossSpawned: true, BossSquad: not { IsBeaten: true } }),
        .. Uncounted,

        News("Hints/ChildLater", static () => OlderPanels.IsPlayerFighting, Moment.AnyFight),
        new("WolfSteps/Closer", Moment.AnyFight, Often.Always, () => foe is not null && deeds.IsBitingAir),
        new("WolfSteps/Withdraw", Moment.FarFight, Often.Again, () => IsPackAlone && IsTooStrong(foe!)),
        new("WolfSteps/Recover", Moment.FarFight, Often.Again, () => IsPackAlone && !IsTooStrong(foe!) && IsWolfBeaten),
        new("WolfSteps/Join", Moment.FarFight, Often.Again, () => IsPackAlone && !IsTooStrong(foe!) && !IsWolfBeaten),
        new("WolfSteps/Missed", Moment.Fight, Often.AtFirstSight, () => deeds.HasJustEscaped),
        News("WolfSteps/Stunned", static () => OlderPanels.IsPlayerFighting, Moment.Fight, Often.Once),
        // Who knows how to escape a bite has yet to learn about other blows.
        Blow("ForestBlows/Lane"),
        Blow("ForestBlows/Sweep"),
        Blow("ForestBlows/Often"),
        new("WolfSteps/Dart", Moment.Fight, Often.Again, () => deeds.Striker is not null && HasToDodge),
        // It is not all that a first fight teaches.
        new("WolfSteps/Bite", Moment.Fight, Often.Once, () => !deeds.Has("Bite")),
        // While one can still try it.
        new("WolfSteps/Dart", Moment.Fight, Often.Again, () => foe is { DamageDealer.IsHarmless: false } && HasToDodge),
        new("WolfSteps/Marks", Moment.Fight, Often.Once, () => foe is { Reinforce: > 0 } or { IsStrongerThanPlayer: true }),

        new("WolfSteps/Danger", Moment.Peace, Often.Once, IsDangerAhead),
        NewTalent,
        new("WolfSteps/Walk", Moment.Start, Often.Always, static () => true),
        new("Hints/Quest", Moment.OnTheWay, Often.Once, static () => IsPointedAt(GuideElementId.QuestFinger)),
        new("WolfSteps/Spell", Moment.OnTheWay, Often.Once, static () => IsPointedAt(GuideElementId.SpellEffectFinger)),
        new("WolfSteps/Friend", Moment.OnTheWay, Often.Once, static () => IsPointedAt(GuideElementId.CompanionEffectFinger)),
        new("Hints/Look", Moment.OnTheWay, Often.Once, () => !deeds.Has("Look")),

        // Why there is no cub for whoever asks for one.
        Tidings("Hints/OneChild", static () => Family.GrowingChild is not null),
        Tidings("Hints/ChildLevel", static () => PlayerManager_Legacy.Required.level < Family.LevelForNewChild),
        Tidings("Hints/ChildCoins"),
        Tidings("WolfSteps/GrownUpAndNext"),
        Tidings("WolfSteps/GrownUp"),
        Tidings("WolfSteps/Farewell"),
        Tidings("WolfSteps/FriendBeaten"),
        Tidings("WolfSteps/Fled"),
        Tidings("WolfSteps/LostMagic"),
        Tidings("WolfSteps/SpellOver"),
        Tidings("WolfSteps/Carry", () => carried is not null, Often.Once),
        Tidings("WolfSteps/Dropped", () => Time.Now - lastFight < Wonder, Often.Once),
        Tidings("Hints/Rings", often: Often.Once),
        // For this no window has to stop the wolf.
        .. magic.Select(static effect => Tidings(effect, often: Often.Once)),

        // What can be done just now.
        Step("Bite", static () => Wolf.Opponent.Marked is not null),
        Step<EatButton_Legacy>("Eat", static () => Wolf.DamageTaker.CurHealthPerc < 95 && Wolf.Eater is { } eater && eater.CanEat() && Wolf.FoodFinder.NearestFoodForPlayer is { Health: > 0 }),
        Step("Heal", static () => Wolf.DamageTaker.CurHealthPerc < Wounded),
        Step<GiveGiftButton>("Give", static () => Wolf.GiftGiver is { CanGiveGift: true }),
        Step("Feed", static () => Wolf is { FlockFeeder.CanFeedFlock: true, Picker.HasPickedItem: true }),
        Step<DigButton>("Dig", static () => Wolf.Digger is { CanDig: true }),
        Step<DrinkButton>("Drink", static () => Wolf.Drinker is { CanDrink: true }),
        Step<FeedChildButton>("Wish", static () => true),
        Step("Pick", static () => Wolf.Picker is { HasPickedItem: false, CanPick: true }),
        // Also to whoever is well: its key is there for some seconds only.
        Step("Sleep", static () => Wolf.SleepController.CanSleep),

        // What takes a while. One comes after the other, and nobody has to be told for ever.
        Search("Neighbour", () => !deeds.Has("Give") && IsHungryNeighbourAhead()),
        // The brook runs into it.
        Search("Swamp", static () => Wolf is { Drinker.IsThirsty: true, WaterFinder: { SwimmingWater.Water.IsSwamp: true, HasDrinkWater: false } }),
        Search("Key", static () => ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Key, 1)),
        // Whoever has come further without it has no need of it.
        Search("Jump", static () => PlayerManager_Legacy.Required.level < 4),
        // Not while the quest's card leads to other prey.
        Search("Hunt", static () => QuestSpawner.Instance?.ActiveQuest is not (HuntQuest_Legacy or TeachQuest_Legacy)),
        Search("Cub", static () => Wolf.FlockFeeder is not null && Family.GrowingChild is { CurDemand: { } wish } && FamilyMemberDemandsController.IsFoodDemand(wish)),
        Search("Thirst", static () => Wolf.Drinker is { IsThirsty: true }),
    ];

    protected override void OnStart()
    {
        base.OnStart();
        GuideManager_Legacy.Required.shownEffectInfos.UnionWith(["Freshness", "Cheerfulness"]);
        PlayerBuff.StateChanged += OnBuffChanged;
        DamageDealer_Legacy.Killed += OnKilled;
        FamilyManager_Legacy.ChildRaised += OnChildRaised;
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
        AllySpawner.CompanionTimerExpired += OnFriendLeaves;
        AllySpawner.CompanionLeft += OnFriendLeft;
        Squad_Legacy.EscapedSkirmish += OnNeighbourFled;
        Spell.LevelChanged += OnSpellLevelChanged;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PlayerBuff.StateChanged -= OnBuffChanged;
        DamageDealer_Legacy.Killed -= OnKilled;
        FamilyManager_Legacy.ChildRaised -= OnChildRaised;
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
        AllySpawner.CompanionTimerExpired -= OnFriendLeaves;
        AllySpawner.CompanionLeft -= OnFriendLeft;
        Squad_Legacy.EscapedSkirmish -= OnNeighbourFled;
        Spell.LevelChanged -= OnSpellLevelChanged;
    }

    protected override void OnUpdate()
    {
        foe = PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true } wolf ? WolfFoes.FindNearest(wolf) : null;
        // As it is seen, whichever way the wolf turns.
        if (foe is not null) { Values.Set("side", Sides.TermFor(foe.Position - Wolf.Transform.Position, Wolf.PersonCamera.Transform.Forward), isTerm: true); }
        if (foe is not null && Wolf.StunController.IsStunned) { Tell("WolfSteps/Stunned"); }
        LookAtLoad();
        if (grown is not null && FamilySpawner_Legacy.Instance?.SaveDataToFamilyMember.GetValueOrDefault(grown) is not { StateController.IsGlad: true }) { TellOfGrown(); }
        ExplainRefusal(Family.LevelForNewChild, Family.NewChildCost);
        base.OnUpdate();
    }

    /// <summary>How to escape whoever is about to strike.</summary>
    private Lesson Blow(string advice) => new(advice, Moment.Fight, Often.Once, () =>
        deeds.Striker is { IsInCombat: true, CurLifeState: DamageTaker_Legacy.LifeState.Alive } striker && ForestBlows.FindAdvice(striker.Blow) == advice);

    /// <summary>News that wait for the end of a fight.</summary>
    private static Lesson Tidings(string term, Func<bool>? isTrue = null, Often often = Often.Again) => News(term, isTrue, Moment.OnTheWay, often);

    /// <summary>Is said until it was read or done.</summary>
    private Lesson Step(string name, Func<bool> isPossible) => new($"WolfSteps/{name}", Moment.OnTheWay, Often.Once, () => !deeds.Has(name) && isPossible());

    /// <summary>The same for what one key does that does many things: the first of them has it.</summary>
    private Lesson Step<T>(string name, Func<bool> isPossible) where T : XORButton
    {
        var button = GameWindow_Legacy.Required.SceneObject.FindInChildren<T>(inactive: true)!;
        return Step(name, () => button.IsEnabled && isPossible());
    }

    private Lesson Search(string name, Func<bool> isWanted) => new($"WolfSteps/{name}", Moment.Leisure, Often.Once, () => !deeds.Has(name) && isWanted());

    /// <summary>Before the hand that pushes the stick has gone, no other is seen.</summary>
    private static bool IsPointedAt(GuideElementId finger) => (GuideSystem.Required.ActiveMask & (finger | GuideElementId.JoystickFinger)) == finger;

    /// <summary>The pack fights where the wolf can hardly see it. Nobody has to run to or from whom it has almost beaten.</summary>
    private bool IsPackAlone
    {
        get
        {
            if (foe is not { DamageTaker.CurHealthPerc: >= Beaten }) { return false; }
            if (FamilySpawner_Legacy.Instance is not { SpawnedFamily: { Count: > 0 } pack }) { return true; }
            foreach (var member in pack)
            {
                // The wounded and the small ones keep away from any fight.
                bool isFighting = member.Scheme.canAttack && !member.DamageTaker.IsInjured;
                if (isFighting && !(member.Position - Wolf.Transform.Position).IsShorter(FightDistance)) { return true; }
            }
            return false;
        }
    }

    /// <summary>Of the great stag and its guard the level decides, as on the map: nobody is sent away from whom it says that it waits.</summary>
    private static bool IsTooStrong(NPC_Legacy enemy) =>
        enemy.Rank is EnemyRank.Boss or EnemyRank.Convoy ? EnemySpawner_Legacy.Required.IsBossBlocked : enemy.IsStrongerThanPlayer;

    private static bool IsHungryNeighbourAhead()
    {
        if (AllySpawner.Instance is not { } allies) { return false; }
        foreach (var squad in allies.HungryAllySquads)
        {
            if (squad.AliveMembers is [var ally, ..] && (ally.Position - Wolf.Transform.Position).IsShorter(FightDistance) && CameraUtils.IsInPicture(ally.Position)) { return true; }
        }
        return false;
    }

    private static bool IsDangerAhead()
    {
        if (EnemySpawner_Legacy.Instance is not { } enemies) { return false; }
        foreach (var enemy in enemies.SpawnedNPCs)
        {
            if (enemy is not { Rank: EnemyRank.Simple, IsVisible: true, Squad.IsEnemy: true }) { continue; }
            var way = enemy.Position - Wolf.Transform.Position;
            bool isSeen = way.IsShorter(DangerDistance) && Vector3.Dot(way.Normalized(), Wolf.PersonCamera.Transform.Forward) > InView;
            // Else there are no rings to be seen either.
            if (isSeen && enemy.IsStrongerThanPlayer && !Cover.IsBetween(CameraUtils.CameraPosition, enemy.Position + Vector3.UnitY, Layers.Solid)) { return true; }
        }
        return false;
    }

    /// <summary>
    /// From behind one hardly sees what the wolf has in its mouth. Who bites or is bitten lets go of it: that is easily missed,
    /// so it is told once after the fight.
    /// </summary>
    private void LookAtLoad()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } wolf) { return; }
        var load = wolf.Picker.PickedItem;
        bool isDropped = load is null && carried is { CurState: Item.ItemState.Dropped } && (wolf.DamageDealer.IsInCombat || wolf.InputHandler.IsAttackHeld);
        if (isDropped) { Tell("WolfSteps/Dropped"); }
        if (isDropped || wolf.DamageDealer.IsInCombat) { lastFight = Time.Now; }
        if (load is not null && carried is null) { Tell("WolfSteps/Carry"); }
        carried = load;
    }

    private void TellOfGrown()
    {
        Values.Set("name", grown!.NameTerm!, isTerm: true);
        grown = null;
        int level = FamilyManager_Legacy.Required.LevelForNewChild;
        Values.Set("var", $"{level}");
        // Somebody may have been born meanwhile.
        bool isNextAhead = FamilyManager_Legacy.Required.GrowingChild is null && PlayerManager_Legacy.Required.level < level;
        Tell(isNextAhead ? "WolfSteps/GrownUpAndNext" : "WolfSteps/GrownUp");
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // By now it has met both.
        if (killer.IsOfPlayersPack && target is NPCDamageTaker_Legacy { Npc: { IsEnemy: true, IsPrey: false } }) { Tell("Hints/Rings"); }
    }

    private void OnChildRaised(object? sender, FamilyManager_Legacy.ChildRaisedEventArgs args) => grown = args.childData;

    private void OnFriendLeaves(object? sender, AllySpawner.SquadEventArgs args) => Tell("WolfSteps/Farewell");

    /// <summary>Whoever goes before its time was beaten, or the wolf was.</summary>
    private void OnFriendLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        if (!args.timer.Expired) { Tell("WolfSteps/FriendBeaten"); }
    }

    private void OnNeighbourFled(object? sender, EventArgs args) => Tell("WolfSteps/Fled");

    /// <summary>It reads this after the fight, or where it wakes.</summary>
    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (!IsUnread("WolfSteps/SpellOver")) { faded.Clear(); }
        string name = $"Effects/{args.spell.Id}_1Name";
        if (args.curLevel > 0)
        {
            if (faded.Remove(name)) { TellOfFaded(); }
            // Those that are loaded have been explained.
            if (args.scrollOrigin != ResourceOrigin.Other) { Tell($"WolfSteps/New_{args.spell.Id}"); }
            return;
        }
        Forget($"WolfSteps/New_{args.spell.Id}");
        if (args.IsLostByDefeat)
        {
            Forget("WolfSteps/SpellOver");
            Tell("WolfSteps/LostMagic");
            return;
        }
        faded.Add(name);
        TellOfFaded();
    }

    private void TellOfFaded()
    {
        Forget("WolfSteps/SpellOver");
        if (faded.Count == 0) { return; }
        Values.Set("spell", string.Join('\n', faded), isTerm: true);
        Tell("WolfSteps/SpellOver");
    }

    private void OnBuffChanged(object? sender, EventArgs args)
    {
        if (sender is PlayerBuff { IsTurnedOn: true, Name: var name }) { Tell($"Effects/{name}_2Description"); }
    }

    /// <summary>What was still to be said of the last cub would be taken for the newborn.</summary>
    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args)
    {
        Forget("WolfSteps/GrownUp");
        Forget("WolfSteps/GrownUpAndNext");
    }
}
