/*
 * Turns events raised elsewhere in the game into experience for the player. Initialize hooks a
 * handler to each event; the handler picks the amount, or ignores the case, and hands it to Pay.
 * From there it runs through AddExperience to PlayerManager_Legacy, which adds the bonus and
 * raises the level. The events are static, so OnDestroy has to unhook the same handlers, or they
 * would go on paying after this component is gone.
 */
using static PlayerManager_Legacy;

/// <summary>Pays experience for what the older generation's player does.</summary>
public sealed class PlayerExperienceController : Component, IInitializable
{
    /// <summary>A meal counts in full if no more than this part of it was left over.</summary>
    private const float satietyTolerance = 0.1f;

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    public void Initialize()
    {
        DamageDealer_Legacy.Killed += OnKilled;
        NPCDamageTaker_Legacy.SurrenderHealthReached += OnSurrendered;
        PlayerDrinker.Quenched += OnQuenched;
        PlayerEater_Legacy.ateEvent += OnAte;
        PlayerFlockFeeder_Legacy.Fed += OnFed;
        Quest.Completed += OnQuestCompleted;
        Squad_Legacy.SkirmishResolved += OnSkirmishResolved;
        PlayerResourcePicker_Legacy.ResourcePicked += OnResourcePicked;
        PlayerDigger.Dug += OnDug;
        PlayerGiftGiver.GivingGift += OnGivingGift;
        PlayerChestController.ChestLooted += OnChestLooted;
    }

    public void AddExperience(float exp, bool allowBonusExp, ExperienceOrigin origin)
    {
        // Zero ends here, before the manager is looked up; a fraction is passed on and rounded up
        // there.
        if (exp != 0) { Manager.AddExperience(exp, allowBonusExp, origin); }
    }

    protected override void OnDestroy()
    {
        DamageDealer_Legacy.Killed -= OnKilled;
        NPCDamageTaker_Legacy.SurrenderHealthReached -= OnSurrendered;
        PlayerDrinker.Quenched -= OnQuenched;
        PlayerEater_Legacy.ateEvent -= OnAte;
        PlayerFlockFeeder_Legacy.Fed -= OnFed;
        Quest.Completed -= OnQuestCompleted;
        Squad_Legacy.SkirmishResolved -= OnSkirmishResolved;
        PlayerResourcePicker_Legacy.ResourcePicked -= OnResourcePicked;
        PlayerDigger.Dug -= OnDug;
        PlayerGiftGiver.GivingGift -= OnGivingGift;
        PlayerChestController.ChestLooted -= OnChestLooted;
    }

    /// <summary>
    /// Passing true lets cheerfulness be spent on a bonus for whatever is paid through here.
    /// </summary>
    private void Pay(float experience, ExperienceOrigin origin = ExperienceOrigin.Other) => AddExperience(experience, true, origin);

    /// <summary>
    /// The modifier grows with Reinforce; at 0 it is 0.
    /// </summary>
    private void PayFor(NPC_Legacy npc) => Pay(MathUtils.Modify(npc.Experience, EnemyManager_Legacy.Required.ReinforceAddExp * npc.Reinforce));

    /// <summary>Whoever of the player's friends did it.</summary>
    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (target is NPCDamageTaker_Legacy && target.Find<NPC_Legacy>() is { IsEnemy: true } npc) { PayFor(npc); }
    }

    private void OnSurrendered(object? sender, NPCDamageTaker_Legacy.SurrenderHealthReachedArgs args)
    {
        // Other ranks earn nothing by surrendering, only through OnKilled.
        if (args.npc.Rank == EnemyRank.Boss) { PayFor(args.npc); }
    }

    private void OnQuenched() => Pay(Manager.thirstExperience);

    private void OnAte(IFood food, float satietyDelta, float thirstDelta, bool wasCured)
    {
        // The difference is in points of satiety: of a food with 20, a gain of 19.95 counts as
        // full, 15 pays half. A gain of 0 pays half even if the food's own satiety is 0.
        bool isAllTaken = satietyDelta > 0 && MathF.Abs(satietyDelta - food.Satiety) < satietyTolerance;
        Pay(isAllTaken ? food.Experience : food.Experience / 2);
    }

    /// <summary>
    /// With the default multiplier of 0.5, food worth 20 pays 10.
    /// </summary>
    private void OnFed(object? sender, PlayerFlockFeeder_Legacy.FedArgs args) => Pay(args.food.Experience * Manager.feedFlockMultiplier);

    private void OnQuestCompleted(Quest quest) => Pay(quest.Reward.Experience, ExperienceOrigin.Quest);

    private void OnSkirmishResolved(object? sender, EventArgs args) => Pay(Manager.skirmishResolveExperience, ExperienceOrigin.DefendedAlly);

    private void OnResourcePicked(object? sender, PlayerResourcePicker_Legacy.ResourcePickedEventArgs args)
    {
        if (args.origin != ResourceOrigin.Forest) { return; }
        var resources = ResourceManager_Legacy.Required;
        // Types not listed give 0 and negative settings are raised to 0, so AddExperience drops
        // both.
        Pay(MathF.Max(
            args.type switch
            {
                ResourceType.Coin => resources.forestGemExperience,
                ResourceType.Key => resources.forestKeyExperience,
                ResourceType.Scroll => resources.forestScrollExperience,
                _ => 0f,
            },
            0));
    }

    private void OnDug(Heap heap, bool isDugOut)
    {
        // Digging that has not finished the heap pays nothing.
        if (isDugOut) { Pay(HeapManager.Required.digExperience); }
    }

    private void OnGivingGift(object? sender, PlayerGiftGiver.GiftEventArgs args) => Pay(Manager.giftExperience, ExperienceOrigin.Gift);

    /// <summary>For the chest, not for each thing in it.</summary>
    private void OnChestLooted(object? sender, PlayerChestController.ChestLootedEventArgs args)
    {
        // The count already includes this looting, so 1 is the first time and later ones pay
        // nothing.
        if (args.curChestLootCount == 1) { Pay(ChestManager.Required.chestOpenExp); }
    }
}
