using System.Linq;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What a newcomer to the sea is told: how to move, look around and find food. What is urgent comes in between: how to eat
/// when there is food, what to do in the first fights, that there can be a child, and hunger for everybody.
/// </summary>
public sealed class FirstSteps : LessonCard
{
    /// <summary>The level up to which a player is told what happens in fights.</summary>
    private const int Experienced = 5;

    /// <summary>Seconds after a fight in which one still wonders about what has happened in it.</summary>
    private const float Wonder = 3;

    /// <summary>The kinds that come to the reef later, each with what is said when it is first seen.</summary>
    private static readonly Dictionary<string, string> arrivals =
        WildLife.Kinds.Where(static kind => kind.LivesFrom > 1).ToDictionary(static kind => kind.Species.Id, static kind => $"Hints/{kind.Species.Id}");

    /// <summary>The blows that are no mere bites, each with how to escape it.</summary>
    private static readonly Dictionary<string, string> blows =
        WildLife.Kinds.Select(static kind => kind.Blow?.Trigger).OfType<string>().Distinct().ToDictionary(static blow => blow, static blow => $"Hints/{blow}");

    private readonly FishDeeds deeds = new();
    private PlayerModel player = null!;
    private ChildBirthController births = null!;
    private NpcSystemModel creatures = null!;
    private NpcRegistry bodies = null!;
    private Bystanders bystanders = null!;

    private bool hadGrowingChild;

    /// <summary>The last squad that wanted to come into its fight.</summary>
    private SquadModel? joining;

    /// <summary>When it was last in a fight or surprised by one, in game time.</summary>
    private float lastFight = float.NegativeInfinity;

    protected override Deeds Deeds => deeds;

    protected override Moment Now =>
        !player.combat.damageTaker.IsAlive ? Moment.Never : player.satiety.isEating ? Moment.Meal : player.combat.IsInCombat ? Moment.Fight : Peace;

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

    protected override Lesson[] WriteLessons()
    {
        var satiety = player.satiety;
        return
        [
            News("Hints/Joining", () => bystanders.FindJoining() is not null),

            // Why it cannot have a child.
            News("Hints/OneChild", births.HasGrowingChild),
            News("Hints/AllChildren", () => births.CurChildCount >= births.MaxChildCount),
            News("Hints/ChildLevel", () => births.CurLevel < births.GetChildCondition().level),
            News("Hints/ChildLater", () => player.combat.IsInCombat),
            News("Hints/ChildCoins", () => !births.CanMakeChild()),

            // Later one would not know which bite is meant.
            .. Uncounted,

            // What has just happened in a fight. Read or not: it will be said when it happens again.
            .. blows.Values.Select(Surprise),
            Surprise("Hints/Stunned"),
            Surprise("Hints/Stuns"),
            Surprise("Hints/Critical"),
            News("Hints/Prize"),

            new("Hints/Champion", Moment.Fight, Often.Once, () => creatures.FindNearestFighter(player.movement.Position)?.scheme.rank == NpcRank.MiniBoss),
            new("Hints/Fight", Moment.Fight, Often.Again, () => !deeds.Has("Bite")),
            // While one can still try it.
            new("Hints/Dart", Moment.Fight, Often.Once, () => deeds.Fights < 4),

            new("Hints/Danger", Moment.Peace, Often.Once, bystanders.IsDangerAhead),
            NewTalent,
            .. arrivals.Select(kind => new Lesson(kind.Value, Moment.Peace, Often.AtFirstSight, () => bystanders.IsAhead(kind.Key))),
            new("Hints/Escaped", Moment.Peace, Often.Once, () => deeds.HasEscaped),

            // Who cannot swim gets no food either.
            new("Hints/Swim", Moment.Start, Often.Again, static () => true),
            new("Hints/Eat", Moment.OnTheWay, Often.Again, () => player.IsMealNext && (!deeds.Has("Eat") || satiety.IsStarving)),
            new("Hints/Starving", Moment.OnTheWay, Often.Again, () => satiety.IsStarving),
            new("Hints/Hungry", Moment.OnTheWay, Often.Again, () => satiety.NormalizedSatiety < PlayerTuning.HungryBelow && !satiety.IsStarving),
            new("Hints/Growing", Moment.OnTheWay, Often.Once, births.HasGrowingChild),
            News("Hints/GrownUp", when: Moment.OnTheWay),
            // A hand taps on the quest: one thing at a time.
            new("Hints/Quest", Moment.OnTheWay, Often.Once, static () => (GuideSystem.Required.ActiveMask & GuideElementId.QuestFinger) != 0 && GuideManager.Required.questPanelOpenWithFingerCurCount == 0),
            new("Hints/Look", Moment.OnTheWay, Often.Once, () => !deeds.Has("Look")),
            new("Hints/Depth", Moment.OnTheWay, Often.Once, () => !deeds.Has("Depth")),

            new("Hints/Child", Moment.Leisure, Often.Once, () => births.CurChildCount == 0 && births.CanMakeChild()),
            new("Hints/Looks", Moment.Leisure, Often.Once, static () => CanBuyFirstLook),
            new("Hints/Rings", Moment.Leisure, Often.Once, () => deeds.Fights is 1),
            new("Hints/Marks", Moment.Leisure, Often.Once, () => deeds.Fights is 2 or 3),
            new("Hints/Outgrown", Moment.Leisure, Often.AtFirstSight, bystanders.IsAnybodyAfraid),
            new("Hints/Hiding", Moment.Leisure, Often.Once, () => !deeds.Has("Ambush") && bystanders.IsPreyAhead()),
            new("Hints/FindFood", Moment.Leisure, Often.Again, () => !deeds.Has("Eat")),
        ];

        Lesson Surprise(string term) => News(term, () => Time.Now - lastFight < Wonder, often: Often.Once);
    }

    protected override void OnStart()
    {
        base.OnStart();
        player.combat.damageDealer.HitInflicted += OnHit;
        player.combat.stun.StunReceived += OnStunned;
        player.combat.stun.StunInflicted += OnStunInflicted;
        Talent.LevelUpOccurred += OnTalentLearned;
        if (births.CurChildCount > 0) { deeds.Learn("Hints/Growing"); }
        if (player.progress.level > Experienced) { deeds.Learn("Hints/Danger", "Hints/Stunned", "Hints/Stuns", "Hints/Critical"); }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (player is null) { return; }
        player.combat.damageDealer.HitInflicted -= OnHit;
        player.combat.stun.StunReceived -= OnStunned;
        player.combat.stun.StunInflicted -= OnStunInflicted;
        Talent.LevelUpOccurred -= OnTalentLearned;
    }

    protected override void OnUpdate()
    {
        if (player.combat.IsInCombat) { lastFight = Time.Now; }
        bool hasGrowingChild = births.HasGrowingChild();
        if (hadGrowingChild && !hasGrowingChild) { Tell("Hints/GrownUp"); }
        hadGrowingChild = hasGrowingChild;
        NameJoining();
        ExplainBlows();
        var condition = births.GetChildCondition();
        ExplainRefusal(condition.level, condition.cost);
        base.OnUpdate();
    }

    /// <summary>Says who is meant when another comes.</summary>
    private void NameJoining()
    {
        if (bystanders.FindJoining() is not { } squad || squad == joining) { return; }
        joining = squad;
        Values.Set("enemy", $"Enemies/{squad.members[0].ArchetypeId}", isTerm: true);
        Forget("Hints/Joining");
        Tell("Hints/Joining");
    }

    /// <summary>Whoever is about to be struck by a blow of a new kind learns how to escape it.</summary>
    private void ExplainBlows()
    {
        if (!player.combat.IsInCombat) { return; }
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (!bodies.NpcModelToController.TryGetValue(npc, out var body) || body.DamageDealer is not { Blow: not null } dealer || dealer.Victim != player.combat.damageTaker) { continue; }
            Meet(npc);
            Explain(blows[body.Archetype.blow!.Trigger]);
        }
    }

    /// <summary>Whom one has fought needs no introduction.</summary>
    private void Meet(NpcModel npc)
    {
        if (!arrivals.TryGetValue(npc.ArchetypeId, out string? hint)) { return; }
        deeds.Learn(hint);
        Forget(hint);
    }

    private void Explain(string surprise)
    {
        lastFight = Time.Now;
        Tell(surprise);
    }

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (args.damageInfo.damageTaker is { } target && creatures.DamageTakerToNpcModel.TryGetValue(target, out var npc)) { Meet(npc); }
        if ((args.damageInfo.damageTypeFlags & DamageType.Critical) != 0) { Explain("Hints/Critical"); }
    }

    private void OnStunned(object? sender, StunModel.StunReceivedArgs args) => Explain("Hints/Stunned");

    private void OnStunInflicted(object? sender, StunModel.StunInflictedArgs args) => Explain("Hints/Stuns");

    private void OnTalentLearned(object? sender, TalentBase.LevelUpEventArgs args)
    {
        if (args.levelUpCause != TalentBase.LevelUpCause.ChestLoot) { return; }
        Values.Set("talent", ((Talent)sender!).NameTerm, isTerm: true);
        Tell("Hints/Prize");
    }
}
