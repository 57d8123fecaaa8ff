using System.Linq;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What a newcomer to the forest is told: to walk and look around first, then whatever can be done just now and was never
/// done before, and else what there is to look for. What has been learned is saved with the game.
/// </summary>
public sealed class WolfSteps : LessonCard
{
    /// <summary>Percent of the health below which wounds are worth a word.</summary>
    private const float Wounded = 60;

    /// <summary>Percent of the health below which somebody has almost lost its fight.</summary>
    private const float Beaten = 30;

    /// <summary>Seconds for which one still wonders about something that has happened in a fight.</summary>
    private const float Wonder = 9;

    /// <summary>Percent of the health from which on nobody needs sleep for it.</summary>
    private const float Rested = 85;

    /// <summary>Metres from which on an enemy is somebody else's.</summary>
    private const float FightDistance = 12;

    /// <summary>Metres from which on a strong enemy is somebody to keep away from.</summary>
    private const float DangerDistance = 22;

    /// <summary>What lies in the picture has at least this cosine from the middle of the view.</summary>
    private const float InView = 0.75f;

    /// <summary>Seconds of biting the air after which somebody does not know why.</summary>
    private const float MissTime = 0.8f;

    /// <summary>Seconds for which the next bite is free after a blow that has missed.</summary>
    private const float EscapeTime = 1.5f;

    /// <summary>Seconds before a blow lands in which one still gets out of its way.</summary>
    private const float DodgeTime = 0.8f;

    /// <summary>Whoever has got out of the way of so many blows knows how.</summary>
    private const int EnoughEscapes = 5;

    private readonly Lesson[] lessons =
    [
        new("WolfSteps/Walk", static () => Input.MoveInput != Vector2.Zero, Practice: 1.2f),
        new("Hints/Look", static () => Input.smoothTouchDragDelta != Vector2.Zero, Practice: 0.3f),
    ];

    /// <summary>The most urgent first, each with the moment at which it can be done.</summary>
    private readonly (string Name, Func<Player_Legacy, bool> IsWanted)[] steps =
    [
        ("Bite", static wolf => wolf.Opponent.Marked is not null),
        ("Eat", static wolf => wolf.DamageTaker.CurHealthPerc < 95 && wolf.Eater is { } eater && eater.CanEat() && wolf.FoodFinder.NearestFoodForPlayer is { Health: > 0 }),
        ("Heal", static wolf => wolf.DamageTaker.CurHealthPerc < Wounded),
        ("Give", static wolf => wolf.GiftGiver is { CanGiveGift: true }),
        ("Feed", static wolf => wolf.FlockFeeder is { CanFeedFlock: true } && wolf.Picker is { HasPickedItem: true }),
        ("Dig", static wolf => wolf.Digger is { CanDig: true }),
        ("Drink", static wolf => wolf.Drinker is { CanDrink: true }),
        ("Wish", static _ => true),
        ("Pick", static wolf => wolf.Picker is { HasPickedItem: false, CanPick: true }),
        ("Sleep", static wolf => wolf.SleepController.CanSleep && IsPackWounded(wolf)),
    ];

    /// <summary>What takes a while. One comes after the other, and nobody has to be told for ever.</summary>
    private readonly (string Name, Func<Player_Legacy, bool> IsWanted)[] searches =
    [
        ("Neighbour", static wolf => !Learned.Contains("Give") && IsHungryNeighbourAhead(wolf)),
        // The brook runs into it.
        ("Swamp", static wolf => wolf is { Drinker.IsThirsty: true, WaterFinder: { SwimmingWater.Water.IsSwamp: true, HasDrinkWater: false } }),
        ("Key", static _ => ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Key, 1)),
        // Whoever has come further without it has no need of it.
        ("Jump", static _ => PlayerManager_Legacy.Required.level < 4),
        ("Hunt", static _ => true),
        ("Cub", static wolf => wolf.FlockFeeder is not null && FamilyManager_Legacy.Required.GrowingChild is { CurDemand: { } wish } && FamilyMemberDemandsController.IsFoodDemand(wish)),
        ("Thirst", static wolf => wolf.Drinker is { IsThirsty: true }),
    ];

    /// <summary>What the guide's hand points at, and what is said about it meanwhile.</summary>
    private static readonly (GuideElementId Finger, string Term)[] pointed =
    [
        (GuideElementId.QuestFinger, "Hints/Quest"),
        (GuideElementId.SpellEffectFinger, "WolfSteps/Spell"),
        (GuideElementId.CompanionEffectFinger, "WolfSteps/Friend"),
    ];

    /// <summary>They are explained in passing.</summary>
    private static readonly string[] buffs = ["Freshness", "Cheerfulness"];

    private readonly Dictionary<string, string> terms = [];
    private readonly Dictionary<string, XORButton> uses = [];

    /// <summary>Something has happened that one should know of.</summary>
    private string? news;

    /// <summary>What new magic does, said one after the other: for this no window has to stop the wolf.</summary>
    private readonly Queue<string> newMagic = [];

    /// <summary>Has grown up, and has yet to show it.</summary>
    private FamilyManager_Legacy.FamilyMemberData? grown;

    private Item? carried;

    /// <summary>For how long the wolf has bitten in this fight since there was last somebody within reach.</summary>
    private float secondsMissed;

    /// <summary>In game time. The first bite comes before its fight.</summary>
    private float lastBite = float.NegativeInfinity;

    private float lastEscape = float.NegativeInfinity;

    /// <summary>When the player last ran or leapt itself: a blow can also go past who stands still.</summary>
    private float lastStep = float.NegativeInfinity;

    private float lastStun = float.NegativeInfinity;

    private int escapes;

    /// <summary>Who in this fight has last drawn back to strike the wolf: how to escape is said before the blow.</summary>
    private NPCDamageDealer_Legacy? striker;

    protected override string? WantedHint
    {
        get
        {
            if (PlayerSpawner_Legacy.Player.OrNull() is not { CanMove: true } wolf || IsBusy(wolf)) { return null; }
            // Before it is too late.
            if (BossZone.Instance is { IsPlayerInside: true } && EnemySpawner_Legacy.Instance is { IsBossSpawned: true, BossSquad: not { IsBeaten: true } } && IsUnread("WolfSteps/Boss")) { return "WolfSteps/Boss"; }
            // Nothing else can be done then.
            if (wolf.DamageDealer.IsInCombat) { return news == NotInFight && IsUnread(NotInFight) ? NotInFight : FindFightHint(wolf); }
            if (IsUnread("WolfSteps/Danger") && IsDangerAhead(wolf)) { return "WolfSteps/Danger"; }
            if (lessons[0].Practice > 0) { return lessons[0].Term; }
            foreach (var (finger, term) in pointed)
            {
                // Before the hand that pushes the stick has gone, no other is seen.
                if ((GuideSystem.Required.ActiveMask & (finger | GuideElementId.JoystickFinger)) == finger && IsUnread(term)) { return term; }
            }
            if (IsWanted(lessons[1])) { return lessons[1].Term; }
            if (news is not null && IsUnread(news)) { return news; }
            foreach (var (name, isWanted) in steps)
            {
                // One key does many things, and the first of them has it.
                bool isOnKey = !uses.TryGetValue(name, out var button) || button.IsEnabled;
                if (isOnKey && !Learned.Contains(name) && isWanted(wolf)) { return terms[name]; }
            }
            return IsBreathing ? null : FindSearch(wolf);
        }
    }

    /// <summary>There the lines show where a blow will land. What is said in the boss's land stays until the fight.</summary>
    protected override bool IsGroundNeeded => OlderPanels.IsPlayerFighting || BossZone.Instance is { IsPlayerInside: true };

    protected override HashSet<string> Known => Learned;

    private static HashSet<string> Learned => GuideManager_Legacy.Required.shownHints;

    /// <summary>Whoever does it already need not be told to.</summary>
    private static bool IsBusy(Player_Legacy wolf) => wolf is { Eater.IsEating: true } or { Drinker.IsDrinking: true } or { Digger.IsDigging: true };

    protected override void OnStart()
    {
        foreach (var (name, _) in steps.Concat(searches)) { terms.Add(name, $"WolfSteps/{name}"); }
        Follow<EatButton_Legacy>("Eat");
        Follow<GiveGiftButton>("Give");
        Follow<DigButton>("Dig");
        Follow<DrinkButton>("Drink");
        Follow<FeedChildButton>("Wish");
        // Whoever has hunted or grown knows how to walk.
        if (Learned.Contains("Hunt") || PlayerManager_Legacy.Required.level > 1) { Array.Clear(lessons); }
        GuideManager_Legacy.Required.shownEffectInfos.UnionWith(buffs);
        PlayerBuff.StateChanged += OnBuffChanged;
        PlayerSleepController.sleepEvent += OnSlept;
        DamageDealer_Legacy.Killed += OnKilled;
        DamageDealer_Legacy.Missed += OnMissed;
        Input.jumpPressedEvent += OnJump;
        Input.attackPressedEvent += OnAttack;
        PlayerEater_Legacy.ateEvent += OnAte;
        PlayerDrinker.drankEvent += OnDrank;
        PlayerDigger.Dug += OnDug;
        PlayerGiftGiver.GaveGift += OnGaveGift;
        PlayerFlockFeeder_Legacy.Fed += OnFed;
        FamilyManager_Legacy.ChildRaised += OnChildRaised;
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
        AllySpawner.CompanionTimerExpired += OnFriendLeaves;
        Squad_Legacy.EscapedSkirmish += OnNeighbourFled;
        Spell.LevelChanged += OnSpellLevelChanged;
    }

    protected override void OnDestroy()
    {
        PlayerBuff.StateChanged -= OnBuffChanged;
        PlayerSleepController.sleepEvent -= OnSlept;
        DamageDealer_Legacy.Killed -= OnKilled;
        DamageDealer_Legacy.Missed -= OnMissed;
        Input.jumpPressedEvent -= OnJump;
        Input.attackPressedEvent -= OnAttack;
        PlayerEater_Legacy.ateEvent -= OnAte;
        PlayerDrinker.drankEvent -= OnDrank;
        PlayerDigger.Dug -= OnDug;
        PlayerGiftGiver.GaveGift -= OnGaveGift;
        PlayerFlockFeeder_Legacy.Fed -= OnFed;
        FamilyManager_Legacy.ChildRaised -= OnChildRaised;
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
        AllySpawner.CompanionTimerExpired -= OnFriendLeaves;
        Squad_Legacy.EscapedSkirmish -= OnNeighbourFled;
        Spell.LevelChanged -= OnSpellLevelChanged;
    }

    protected override void OnUpdate()
    {
        Practise(lessons);
        LookAtLoad();
        if (newMagic.Count > 0 && (news is null || !IsUnread(news))) { Tell(newMagic.Dequeue()); }
        if (grown is not null && FamilySpawner_Legacy.Instance?.SaveDataToFamilyMember.GetValueOrDefault(grown) is not { StateController.IsGlad: true }) { TellOfGrown(); }
        if (Keys.WentDownUnused(KeyCode.C)) { ExplainRefusal(); }
        if (!OlderPanels.IsPlayerFighting && news == NotInFight) { news = null; }
        var wolf = PlayerSpawner_Legacy.Player.OrNull();
        if (wolf is not { DamageDealer.IsInCombat: true, Opponent.Marked: null }) { secondsMissed = 0; }
        if (Input.MoveInput != Vector2.Zero || wolf is { Movement.IsGrounded: false }) { lastStep = Time.Now; }
        if (wolf is { StunController.IsStunned: true }) { lastStun = Time.Now; }
        else if (wolf is { DamageDealer.IsInCombat: false }) { lastStun = float.NegativeInfinity; }
        striker = wolf is { DamageDealer.IsInCombat: true } ? FindStriker() ?? striker.OrNull() : null;
        base.OnUpdate();
    }

    private static NPCDamageDealer_Legacy? FindStriker()
    {
        foreach (var threat in Threat.Active)
        {
            if (threat is ForestThreat { IsAboutToStrike: true, Dealer: var dealer }) { return dealer; }
        }
        return null;
    }

    private string? FindFightHint(Player_Legacy wolf)
    {
        var foe = WolfFoes.FindNearest(wolf);
        if (foe is not null)
        {
            var way = foe.Position - wolf.Transform.Position;
            // As it is seen, whichever way the wolf turns.
            Values.Set("side", Sides.TermFor(way, wolf.PersonCamera.Transform.Forward), isTerm: true);
            if (secondsMissed > MissTime) { return "WolfSteps/Closer"; }
            // Whoever is attacked from behind is not to hear of somebody far ahead.
            if (!WolfFoes.IsAnyWithin(FightDistance, wolf)) { return FindFarFightHint(wolf, foe); }
        }

        bool canDart = Learned.Contains("Dart");
        if (!canDart && Time.Now - lastEscape < EscapeTime && IsUnread("WolfSteps/Missed")) { return "WolfSteps/Missed"; }
        if (Time.Now - lastStun < Wonder && IsUnread("WolfSteps/Stunned")) { return "WolfSteps/Stunned"; }
        // Who knows how to escape a bite has yet to learn about other blows.
        if (striker is { IsInCombat: true, CurLifeState: DamageTaker_Legacy.LifeState.Alive })
        {
            string advice = ForestBlows.FindAdvice(striker.Blow);
            if (advice != "ForestBlows/Bite" && IsUnread(advice)) { return advice; }
        }
        if (!canDart && striker is not null && IsDue("WolfSteps/Dart")) { return "WolfSteps/Dart"; }
        // It is not all that a first fight teaches.
        if (!Learned.Contains("Bite") && IsUnread(terms["Bite"])) { return terms["Bite"]; }
        // While one can still try it.
        if (foe is not null && !canDart && IsDue("WolfSteps/Dart")) { return "WolfSteps/Dart"; }
        return foe is { Reinforce: > 0 } or { IsStrongerThanPlayer: true } && IsUnread("WolfSteps/Marks") ? "WolfSteps/Marks" : null;
    }

    /// <summary>The pack fights where the wolf can hardly see it.</summary>
    private string? FindFarFightHint(Player_Legacy wolf, NPC_Legacy foe)
    {
        // Nor does anybody have to run to or from whom the pack has almost beaten.
        if (IsPackBeside(wolf) || foe.DamageTaker.CurHealthPerc < Beaten) { return null; }
        string call = foe.IsStrongerThanPlayer ? "WolfSteps/Withdraw" : wolf.DamageTaker.CurHealthPerc < Beaten ? "WolfSteps/Recover" : "WolfSteps/Join";
        return IsDue(call) ? call : null;
    }

    /// <summary>Then nobody fights elsewhere.</summary>
    private static bool IsPackBeside(Player_Legacy wolf)
    {
        if (FamilySpawner_Legacy.Instance is not { SpawnedFamily: { Count: > 0 } pack }) { return false; }
        foreach (var member in pack)
        {
            // The wounded and the small ones keep away from any fight.
            bool isFighting = member.Scheme.canAttack && !member.DamageTaker.IsInjured;
            if (isFighting && !(member.Position - wolf.Transform.Position).IsShorter(FightDistance)) { return false; }
        }
        return true;
    }

    private static bool IsPackWounded(Player_Legacy wolf) =>
        wolf.DamageTaker.CurHealthPerc < Rested || NPCManager_Legacy.Required.PlayerFlockCurHealth * 100 < NPCManager_Legacy.Required.PlayerFlockMaxHealth * Rested;

    private static bool IsHungryNeighbourAhead(Player_Legacy wolf)
    {
        if (AllySpawner.Instance is not { } allies) { return false; }
        foreach (var squad in allies.HungryAllySquads)
        {
            if (squad.AliveMembers is [var ally, ..] && (ally.Position - wolf.Transform.Position).IsShorter(FightDistance) && CameraUtils.IsInPicture(ally.Position)) { return true; }
        }
        return false;
    }

    private static bool IsDangerAhead(Player_Legacy wolf)
    {
        if (EnemySpawner_Legacy.Instance is not { } enemies) { return false; }
        foreach (var enemy in enemies.SpawnedNPCs)
        {
            if (enemy is not { Rank: EnemyRank.Simple, IsVisible: true, Squad.IsEnemy: true }) { continue; }
            var way = enemy.Position - wolf.Transform.Position;
            bool isSeen = way.IsShorter(DangerDistance) && Vector3.Dot(way.Normalized(), wolf.PersonCamera.Transform.Forward) > InView;
            // Else there are no rings to be seen either.
            if (isSeen && enemy.IsStrongerThanPlayer && !Cover.IsBetween(CameraUtils.CameraPosition, enemy.Position + Vector3.UnitY, Layers.Solid)) { return true; }
        }
        return false;
    }

    private void Follow<T>(string step) where T : XORButton => uses.Add(step, GameWindow_Legacy.Required.SceneObject.FindInChildren<T>(inactive: true)!);

    /// <summary>
    /// From behind one hardly sees what the wolf has in its mouth. Who bites or is bitten lets go of it: that is easily missed,
    /// so it is told once after the fight.
    /// </summary>
    private void LookAtLoad()
    {
        var load = PlayerSpawner_Legacy.Player.OrNull()?.Picker.PickedItem;
        if (load is null && carried is { CurState: Item.ItemState.Dropped } && (OlderPanels.IsPlayerFighting || Time.Now - lastBite < 0.2f) && Learned.Add("Dropped")) { Tell("WolfSteps/Dropped"); }
        if (load is not null && carried is null)
        {
            Learn("Pick");
            if (Learned.Add("Carry")) { Tell("WolfSteps/Carry"); }
        }
        // It has been given away or put down.
        if (load is null && news == "WolfSteps/Carry") { news = null; }
        carried = load;
    }

    /// <summary>Why there is no cub for whoever asks for one.</summary>
    private void ExplainRefusal()
    {
        var family = FamilyManager_Legacy.Required;
        Values.Set("level", $"{family.LevelForNewChild}");
        Values.Set("coins", $"{family.NewChildCost}");
        Tell(family.GrowingChild is not null ? "Hints/OneChild"
            : PlayerManager_Legacy.Required.level < family.LevelForNewChild ? "Hints/ChildLevel"
            : OlderPanels.IsPlayerFighting ? NotInFight
            : "Hints/ChildCoins");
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

    private void Tell(string term)
    {
        news = term;
        Renew(term);
    }

    private string? FindSearch(Player_Legacy wolf)
    {
        foreach (var (name, isWanted) in searches)
        {
            if (IsUnread(terms[name]) && !Learned.Contains(name) && isWanted(wolf)) { return terms[name]; }
        }
        return null;
    }

    private static void Learn(params ReadOnlySpan<string> names)
    {
        foreach (string name in names) { Learned.Add(name); }
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (killer.IsOfPlayersPack)
        {
            Learn("Hunt");
            // By now it has met both.
            if (target is NPCDamageTaker_Legacy { Npc: { IsEnemy: true, IsPrey: false } } && Learned.Add("Rings")) { Tell("Hints/Rings"); }
        }
        if (killer is PlayerDamageDealer_Legacy) { Learn("Bite"); }
    }

    private static void OnJump() => Learn("Jump");

    private static void OnAte(IFood food, float satietyDelta, float thirstDelta, bool wasCured) => Learn("Eat", "Heal");

    private static void OnDrank() => Learn("Drink", "Thirst");

    private static void OnSlept() => Learn("Sleep");

    private static void OnDug(Heap heap, bool isDugOut) => Learn("Dig");

    private static void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args) => Learn("Give");

    private static void OnFed(object? sender, PlayerFlockFeeder_Legacy.FedArgs args) => Learn("Feed", "Cub", "Wish");

    private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit.target is not PlayerDamageTaker_Legacy || Time.Now - lastStep > DodgeTime) { return; }
        lastEscape = Time.Now;
        if (++escapes == EnoughEscapes) { Learn("Dart"); }
    }

    /// <summary>Comes in each frame in which the key is held.</summary>
    private void OnAttack()
    {
        secondsMissed += Time.Delta;
        lastBite = Time.Now;
    }

    private void OnChildRaised(object? sender, FamilyManager_Legacy.ChildRaisedEventArgs args) => grown = args.childData;

    private void OnFriendLeaves(object? sender, AllySpawner.SquadEventArgs args) => Tell("WolfSteps/Farewell");

    /// <summary>It reads this after the fight, or where it wakes.</summary>
    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.curLevel > 0)
        {
            if (news == "WolfSteps/SpellOver") { news = null; }
            // Those that are loaded have been explained.
            if (args.scrollOrigin != ResourceOrigin.Other && Learned.Add($"Magic {args.spell.Id}")) { newMagic.Enqueue($"WolfSteps/New_{args.spell.Id}"); }
            return;
        }
        Values.Set("spell", $"Effects/{args.spell.Id}_1Name", isTerm: true);
        Tell(args.IsLostByDefeat ? "WolfSteps/LostMagic" : "WolfSteps/SpellOver");
    }

    private void OnBuffChanged(object? sender, EventArgs args)
    {
        if (sender is PlayerBuff { IsTurnedOn: true, Name: var name } && Learned.Add($"Magic {name}")) { newMagic.Enqueue($"Effects/{name}_2Description"); }
    }

    private void OnNeighbourFled(object? sender, EventArgs args) => Tell("WolfSteps/Fled");

    /// <summary>What was still to be said of the last cub would be taken for the newborn.</summary>
    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args) => news = null;
}
