using System.Linq;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What a newcomer to the sea is told, each until it has been done: to swim, to look around, to rise and sink, and to find
/// food. What is urgent comes in between: how to eat when there is food, what to do in the first fights, that there can be a
/// child, and hunger for everybody.
/// </summary>
public sealed class FirstSteps : LessonCard
{
    private readonly Lesson[] lessons =
    [
        new("Hints/Swim", static () => Input.MoveInput != Vector2.Zero, Practice: 1.2f),
        new("Hints/Look", static () => Input.smoothTouchDragDelta != Vector2.Zero, Practice: 0.3f),
        new("Hints/Depth", static () => Input.isAscending || Input.isDescending, Practice: 0.25f),
    ];

    /// <summary>The kinds that come to the reef later, each with what is said when it is first seen.</summary>
    private static readonly (string Kind, string Hint)[] arrivals =
        [.. WildLife.Kinds.Where(static kind => kind.LivesFrom > 1).Select(static kind => (kind.Species.Id, $"Hints/{kind.Species.Id}"))];

    /// <summary>The level up to which a player is told what happens in fights.</summary>
    private const int Experienced = 5;

    /// <summary>Seconds after a fight in which one still wonders about what has happened in it.</summary>
    private const float Wonder = 3;

    private PlayerModel player = null!;
    private ChildBirthController births = null!;
    private NpcSystemModel creatures = null!;
    private NpcRegistry bodies = null!;
    private Bystanders bystanders = null!;

    /// <summary>Seconds for which the newcomer is still warned of the dangerous.</summary>
    private float warnings = 60;

    private bool isInDanger;

    /// <summary>It knows what hiding is good for.</summary>
    private bool hasAmbushed;

    private bool hasEaten;

    /// <summary>It swam away from a fight with wounds.</summary>
    private bool hasEscaped;

    /// <summary>It has seen a child grow up, or begin to.</summary>
    private bool knowsChildren;

    private bool hadGrowingChild;
    private bool hasGrownChild;

    /// <summary>In each of the first ones there is something to learn.</summary>
    private int fights;

    /// <summary>It knows how to bite: the fish leaves that to it.</summary>
    private bool hasBitten;

    private bool wasBitten;

    /// <summary>Nobody has felt its teeth in this fight, or since the last one.</summary>
    private bool isFirstBite = true;

    /// <summary>It was told once why a bite does not count for it.</summary>
    private SkillQuest? explainedQuest;

    /// <summary>The last squad that wanted to come into its fight.</summary>
    private SquadModel? joining;

    /// <summary>The blows that were seen to come for it in this fight.</summary>
    private readonly HashSet<string> explained = [];

    /// <summary>What has just happened in a fight and wants an explanation: a champion has come, a stun, a golden bite, or a blow of a new kind.</summary>
    private string? surprise;

    /// <summary>When it was last in a fight or surprised by one, in game time.</summary>
    private float lastFight = float.NegativeInfinity;

    /// <summary>What it has to be told at any time: what a champion taught it, or why it cannot have a child.</summary>
    private string? news;

    protected override HashSet<string> Known => GuideManager.Required.shownHints;

    protected override string? WantedHint
    {
        get
        {
            var satiety = player.satiety;
            if (!player.combat.damageTaker.IsAlive || satiety.isEating) { return null; }
            if (IsSomebodyJoining()) { return "Hints/Joining"; }
            if (surprise is not null && IsUnread(surprise)) { return surprise; }
            if (news is not null && IsUnread(news)) { return news; }
            if (player.combat.IsInCombat)
            {
                if (!hasBitten && (wasBitten || fights == 0) && IsDue("Hints/Fight")) { return "Hints/Fight"; }
                // While one can still try it.
                return fights < 4 && IsUnread("Hints/Dart") ? "Hints/Dart" : null;
            }
            if (isInDanger && IsDue("Hints/Danger")) { return "Hints/Danger"; }
            foreach (var (kind, hint) in arrivals)
            {
                if ((IsUnread(hint) || IsHalfRead(hint)) && bystanders.IsAhead(kind)) { return hint; }
            }
            if (hasEscaped && IsUnread("Hints/Escaped")) { return "Hints/Escaped"; }
            // Who cannot swim gets no food either.
            if (lessons[0].Practice > 0) { return IsDue(lessons[0].Term) ? lessons[0].Term : null; }
            if (satiety.CanEat && (!hasEaten || satiety.IsStarving) && IsDue("Hints/Eat")) { return "Hints/Eat"; }
            if (satiety.IsStarving && IsDue("Hints/Starving")) { return "Hints/Starving"; }
            if (satiety.NormalizedSatiety < PlayerTuning.HungryBelow && !satiety.IsStarving && IsDue("Hints/Hungry")) { return "Hints/Hungry"; }
            if (!knowsChildren && births.HasGrowingChild() && IsUnread("Hints/Growing")) { return "Hints/Growing"; }
            if (hasGrownChild && IsUnread("Hints/GrownUp")) { return "Hints/GrownUp"; }
            // A hand taps on the quest: one thing at a time.
            if ((GuideSystem.Required.ActiveMask & GuideElementId.QuestFinger) != 0 && IsDue("Hints/Quest")) { return "Hints/Quest"; }
            foreach (var lesson in lessons)
            {
                if (IsWanted(lesson)) { return lesson.Term; }
            }
            if (IsBreathing) { return null; }
            if (births.CurChildCount == 0 && births.CanMakeChild() && IsDue("Hints/Child")) { return "Hints/Child"; }
            if (CanBuyFirstLook && IsUnread("Hints/Looks")) { return "Hints/Looks"; }
            if (fights is 1 && IsUnread("Hints/Rings")) { return "Hints/Rings"; }
            if (fights is 2 or 3 && IsUnread("Hints/Marks")) { return "Hints/Marks"; }
            if (bystanders.IsAnybodyAfraid() && IsUnread("Hints/Outgrown")) { return "Hints/Outgrown"; }
            if (!hasAmbushed && IsUnread("Hints/Hiding") && bystanders.IsPreyAhead()) { return "Hints/Hiding"; }
            return !hasEaten && IsDue("Hints/FindFood") ? "Hints/FindFood" : null;
        }
    }

    /// <summary>Whoever owns more than the first one knows the shop.</summary>
    private static bool CanBuyFirstLook =>
        SkinManager.Required is { AcquiredSkins.Count: 1 } shop && shop.Skins.Exists(static skin => SkinManager.Required.CanBuySkin(skin) && SkinManager.Required.CanAffordSkin(skin));

    public void Construct(PlayerModel playerModel, ChildBirthController childBirthController, NpcSystemModel npcSystemModel, MightManager mightManager, NpcRegistry npcRegistry)
    {
        player = playerModel;
        births = childBirthController;
        creatures = npcSystemModel;
        bodies = npcRegistry;
        bystanders = new Bystanders(playerModel, npcSystemModel, mightManager);
    }

    protected override void OnStart()
    {
        player.satiety.EatingFinished += OnEaten;
        player.combat.IsInCombatStateChanged += OnCombatChanged;
        player.combat.damageDealer.HitInflicted += OnHit;
        player.combat.damageTaker.DamageTaken += OnDamageTaken;
        Talent.LevelUpOccurred += OnTalentLearned;
        knowsChildren = births.CurChildCount > 0;
        if (player.progress.level <= Experienced)
        {
            player.combat.stun.StunReceived += OnStunned;
            player.combat.stun.StunInflicted += OnStunInflicted;
        }
        // Whoever has come further than this knows how to live.
        if (player.progress.level == 1) { return; }
        Array.Clear(lessons);
        hasEaten = hasAmbushed = true;
        fights = int.MaxValue;
        if (player.progress.level > Experienced) { warnings = 0; }
    }

    protected override void OnUpdate()
    {
        Practise(lessons);
        bool hasGrowingChild = births.HasGrowingChild();
        if (hadGrowingChild && !hasGrowingChild)
        {
            hasGrownChild = true;
            Renew("Hints/GrownUp");
        }
        hadGrowingChild = hasGrowingChild;
        if (Keys.WentDownUnused(KeyCode.C)) { ExplainRefusal(); }
        ExplainBlows();
        if (player.combat.IsInCombat) { lastFight = Time.Now; }
        else if (Time.Now - lastFight > Wonder)
        {
            // Read or not: it will be said when it happens again.
            surprise = null;
            explained.Clear();
        }
        if (!player.combat.IsInCombat && news == NotInFight) { news = null; }
        isInDanger = warnings > 0 && !player.combat.IsInCombat && bystanders.IsDangerAhead();
        if (isInDanger) { warnings -= Time.Delta; }
        base.OnUpdate();
        // Nobody is new twice, even if one had no time to read it to the end.
        foreach (var (_, hint) in arrivals)
        {
            if (IsHalfRead(hint)) { Known.Add(hint); }
        }
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        player.satiety.EatingFinished -= OnEaten;
        player.combat.IsInCombatStateChanged -= OnCombatChanged;
        player.combat.damageDealer.HitInflicted -= OnHit;
        player.combat.damageTaker.DamageTaken -= OnDamageTaken;
        Talent.LevelUpOccurred -= OnTalentLearned;
        player.combat.stun.StunReceived -= OnStunned;
        player.combat.stun.StunInflicted -= OnStunInflicted;
    }

    /// <summary>The key presses a button that is only there when it can be used.</summary>
    private void ExplainRefusal()
    {
        var condition = births.GetChildCondition();
        Values.Set("level", $"{condition.level}");
        Values.Set("coins", $"{condition.cost}");
        Tell(births.HasGrowingChild() ? "Hints/OneChild"
            : births.CurChildCount >= births.MaxChildCount ? "Hints/AllChildren"
            : births.CurLevel < condition.level ? "Hints/ChildLevel"
            : player.combat.IsInCombat ? NotInFight
            : "Hints/ChildCoins");
    }

    /// <summary>Whoever is about to be struck by a blow of a new kind learns how to escape it.</summary>
    private void ExplainBlows()
    {
        if (!player.combat.IsInCombat) { return; }
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (!bodies.NpcModelToController.TryGetValue(npc, out var body) || body.DamageDealer is not { Blow: not null } dealer || dealer.Victim != player.combat.damageTaker) { continue; }
            Meet(npc);
            string blow = body.Archetype.blow!.Trigger;
            if (explained.Add(blow)) { Explain($"Hints/{blow}"); }
        }
    }

    /// <summary>Whom one has fought needs no introduction.</summary>
    private void Meet(NpcModel npc)
    {
        foreach (var (kind, hint) in arrivals)
        {
            if (kind == npc.ArchetypeId) { Retire(hint); }
        }
    }

    private void OnEaten(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => hasEaten = true;

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        hasAmbushed |= (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        hasBitten = true;
        if (args.damageInfo.damageTaker is { } target && creatures.DamageTakerToNpcModel.TryGetValue(target, out var npc))
        {
            Meet(npc);
            ExplainMissedAmbush(npc, args.damageInfo.damageTypeFlags);
        }
        if ((args.damageInfo.damageTypeFlags & DamageType.Critical) != 0 && player.progress.level <= Experienced) { Explain("Hints/Critical"); }
        GuideSystem.Required.RemoveId(GuideElementId.Defend, GuideContext.Player);
    }

    /// <summary>Whoever is to bite unnoticed, and comes from behind, does not see why that has not counted.</summary>
    private void ExplainMissedAmbush(NpcModel npc, DamageType kind)
    {
        bool isMissed = (isFirstBite || !player.combat.IsInCombat) && (kind & DamageType.Stealth) == 0;
        isFirstBite = false;
        if (!isMissed || QuestSpawner.Instance?.ActiveQuest is not SkillQuest { IsInProgress: true, Wanted: SkillQuest.Deed.Ambush } quest || quest == explainedQuest || !quest.IsLivingPrey(npc)) { return; }
        explainedQuest = quest;
        Renew("Hints/Noticed");
        Explain("Hints/Noticed");
    }

    /// <summary>Whoever is bitten and has yet to bite is shown where.</summary>
    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (hasBitten || args.damageInfo.damageDealer is null) { return; }
        wasBitten = true;
        GuideSystem.Required.AddId(GuideElementId.Defend, GuideContext.Player);
    }

    private void OnStunned(object? sender, StunModel.StunReceivedArgs args) => Explain("Hints/Stunned");

    private void OnStunInflicted(object? sender, StunModel.StunInflictedArgs args) => Explain("Hints/Stuns");

    private void OnTalentLearned(object? sender, TalentBase.LevelUpEventArgs args)
    {
        if (args.levelUpCause != TalentBase.LevelUpCause.ChestLoot) { return; }
        Values.Set("talent", ((Talent)sender!).NameTerm, isTerm: true);
        Tell("Hints/Prize");
    }

    private void Explain(string hint)
    {
        if (IsUnread(hint)) { (surprise, lastFight) = (hint, Time.Now); }
    }

    private void Tell(string hint)
    {
        news = hint;
        Renew(hint);
    }

    /// <summary>Names whom is meant when another comes.</summary>
    private bool IsSomebodyJoining()
    {
        if (bystanders.FindJoining() is not { } squad) { return false; }
        if (squad != joining)
        {
            Values.Set("enemy", $"Enemies/{squad.members[0].ArchetypeId}", isTerm: true);
            Renew("Hints/Joining");
        }
        joining = squad;
        return IsUnread("Hints/Joining");
    }

    private void OnCombatChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        hasEscaped = args.cause == PlayerCombatModel.ChangeCombatStateCause.EscapedFight && player.combat.damageTaker.CurHealthPerc < 80;
        if (!player.combat.IsInCombat && fights < int.MaxValue) { fights++; }
        isFirstBite |= !player.combat.IsInCombat;
        if (player.combat.IsInCombat && creatures.FindNearestFighter(player.movement.Position)?.scheme.rank == NpcRank.MiniBoss) { Explain("Hints/Champion"); }
    }
}
