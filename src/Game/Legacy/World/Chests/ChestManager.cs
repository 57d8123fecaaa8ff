using System.Linq;
using Shoalkin.Engine.Interface;

/// <summary>Decides what is in a chest. What came lately is less likely, so that in the end everything has come.</summary>
public sealed class ChestManager : ManagerSingleton<ChestManager>
{
    /// <summary>What is in a chest when there is nothing better for this player.</summary>
    private static readonly ChestRewardType[] substitutes = [ChestRewardType.Scroll, ChestRewardType.Key, ChestRewardType.Gem, ChestRewardType.Experience];

    /// <summary>How near the player must be, metres.</summary>
    public float interactionRange = 5;

    /// <summary>The distance within which chests are in the world.</summary>
    public float graphicRange = 90;

    public bool appearDisappearScaleEffect;
    public float scaleEffectDuration = 0.5f;

    /// <summary>Percentage of chests opened with a key that can be looted once more.</summary>
    public float repeatedLootChance = 50;

    /// <summary>By how much a kind of reward becomes less likely once it has come, in percent of all priorities.</summary>
    public float priorityFall = 5;

    /// <summary>Grows with the player's level.</summary>
    public FloatPBI expRewardMult = new(1, 2.5f);

    public float expRounding = 50;

    public bool allowHeroScrolls;

    /// <summary>Above one half chests are marked also where they cannot be seen.</summary>
    public ModChar chestsVisibleThroughObstacles = new(0);

    /// <summary>One for each quality.</summary>
    public List<ChestRewardTier> chestRewards = [];

    public List<(Quality quality, float priority)> rewardQualityPriorities = [];
    public List<(ChestRewardType type, float priority)> rewardTypePriorities = [];

    /// <summary>So many levels of spells are enough for chests of a quality.</summary>
    public Dictionary<Quality, int> scrollPriorityBlocks = [];

    /// <summary>What is in the chests of certain numbers.</summary>
    public Dictionary<int, (Quality quality, ChestRewardType type)> overrideChests = [];

    public List<(ChestRewardType type, Quality quality, Sprite icon)> rewardTypeIcons = [];

    /// <summary>For opening one, whatever is in it.</summary>
    public float chestOpenExp = 100;

    [Save] public Dictionary<ChestRewardType, float> curRewardTypePriorities = [];
    [Save] public HashSet<ChestRewardType> receivedRewards = [];

    /// <summary>Number of the next chest.</summary>
    [Save] public int chestOpenNumber = 1;

    [Save] public Queue<int> blockedSpawnPointsQueue = [];
    [Save] public HashSet<int> blockedSpawnPointsHashSet = [];

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    private static PlayerManager_Legacy Player => PlayerManager_Legacy.Required;

    private static bool IsMaxPlayerLevelReached => Player.level >= Player.endLevel - 1;

    private static bool AreAllTalentsLearned => TalentManager_Legacy.Required.AreAllTalentsLearned;

    /// <summary>Coins are of no more use then. Where no skins are sold, they are for other things.</summary>
    private static bool AreAllPaidSkinsBought
    {
        get
        {
            var paid = SkinManager_Legacy.Required.Skins.FindAll(static skin => skin.price > 0);
            return paid.Count > 0 && paid.TrueForAll(static skin => skin.IsAcquired);
        }
    }

    private static int CurSpellLevelCount => PlayerSpawner_Legacy.Player.OrNull() is { } player
        ? player.SpellController.Spells.Sum(static spell => spell.CurLevel)
        : SpellManager.Required.SavedSpellLevelCount;

    /// <summary>Draws a reward and gives it to the player. There is one unless nothing is ever in any chest.</summary>
    /// <param name="isRepeatedLoot">The chest has given something already. What comes now is never of the best.</param>
    /// <param name="previousRewardWasRare">What it gave.</param>
    /// <param name="isHoard">It is a boss's own, and holds only the best.</param>
    public Reward? LootChest(bool isRepeatedLoot, bool previousRewardWasRare, bool isHoard = false)
    {
        var drawn = (isRepeatedLoot ? null : isHoard ? DrawBest() : FindOverride()) ?? Draw(isRepeatedLoot, previousRewardWasRare) ?? FindSubstitute(Quality.Simple);
        if (drawn is not var (quality, type)) { return null; }
        if (!isRepeatedLoot) { Remember(type); }
        if (Pay(quality, type) is { } reward) { return reward; }
        return FindSubstitute(quality) is var (otherQuality, otherType) ? Pay(otherQuality, otherType) : null;
    }

    public bool CheckRewardAvailability(ChestRewardType rewardType, Quality quality)
    {
        if (AmountOf(quality, rewardType) == 0 || PriorityOf(rewardType) <= 0 || BasePriorityOf(rewardType) <= 0) { return false; }
        return rewardType switch
        {
            ChestRewardType.Gem => !AreAllPaidSkinsBought,
            ChestRewardType.Experience => !IsMaxPlayerLevelReached,
            ChestRewardType.Key => true,
            ChestRewardType.Scroll => IsScrollAvailable(quality),
            _ => !AreAllTalentsLearned,
        };
    }

    protected override void OnManagerInitialize()
    {
        if (curRewardTypePriorities.Count == 0) { ResetPriorities(); }
    }

    protected override void OnManagerDestroy() { }

    private (Quality quality, ChestRewardType type)? FindOverride() => overrideChests.TryGetValue(chestOpenNumber, out var reward) ? reward : null;

    private (Quality quality, ChestRewardType type)? Draw(bool isRepeatedLoot, bool previousRewardWasRare)
    {
        if (ChooseQuality(isRepeatedLoot, previousRewardWasRare) is not { } quality) { return null; }
        return (quality, AvailableAt(quality).Random(entry => PriorityOf(entry.type)).type);
    }

    private (Quality quality, ChestRewardType type)? DrawBest() =>
        AvailableAt(Quality.Hero) is { Count: > 0 } available ? (Quality.Hero, available.Random(entry => PriorityOf(entry.type)).type) : null;

    private List<(ChestRewardType type, float priority)> AvailableAt(Quality quality) =>
        rewardTypePriorities.FindAll(entry => CheckRewardAvailability(entry.type, quality));

    private (Quality quality, ChestRewardType type)? FindSubstitute(Quality quality)
    {
        foreach (var type in substitutes)
        {
            if (AmountOf(quality, type) > 0) { return (quality, type); }
        }
        foreach (var type in substitutes)
        {
            if (chestRewards.Find(tier => AmountOf(tier.quality, type) > 0) is { } other) { return (other.quality, type); }
        }
        return null;
    }

    private Quality? ChooseQuality(bool isRepeatedLoot, bool previousRewardWasRare)
    {
        var available = rewardQualityPriorities.FindAll(entry => AvailableAt(entry.quality).Count > 0);
        if (isRepeatedLoot)
        {
            if (previousRewardWasRare && available.Exists(static entry => entry.quality == Quality.Simple)) { return Quality.Simple; }
            if (available.Exists(static entry => entry.quality != Quality.Hero)) { available.RemoveAll(static entry => entry.quality == Quality.Hero); }
        }
        return available.Count == 0 ? null : available.Random(static entry => entry.priority).quality;
    }

    /// <summary>When there is nothing else left, scrolls always come.</summary>
    private bool IsScrollAvailable(Quality quality) =>
        (AreAllPaidSkinsBought && IsMaxPlayerLevelReached && AreAllTalentsLearned)
        || (CurSpellLevelCount < scrollPriorityBlocks.GetValueOrDefault(quality, int.MaxValue) && (quality != Quality.Hero || allowHeroScrolls));

    private void Remember(ChestRewardType type)
    {
        float fall = rewardTypePriorities.Sum(static entry => entry.priority) * priorityFall / 100;
        curRewardTypePriorities[type] = Math.Max(PriorityOf(type) - fall, 0);
        receivedRewards.Add(type);
        chestOpenNumber++;
        if (!rewardTypePriorities.TrueForAll(entry => receivedRewards.Contains(entry.type) || !IsAvailable(entry.type))) { return; }
        ResetPriorities();
        receivedRewards.Clear();

        bool IsAvailable(ChestRewardType type) => chestRewards.Exists(tier => CheckRewardAvailability(type, tier.quality));
    }

    private void ResetPriorities()
    {
        foreach (var (type, priority) in rewardTypePriorities) { curRewardTypePriorities[type] = priority; }
    }

    /// <returns>None if there is nothing of the kind.</returns>
    private Reward? Pay(Quality quality, ChestRewardType type)
    {
        int amount = AmountOf(quality, type);
        if (amount == 0) { Log.Error("Ошибка. 0 единиц награды"); }
        if (amount == 0 && type < ChestRewardType.TalentSimple) { return null; }
        switch (type)
        {
            case ChestRewardType.Gem:
                ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, amount, ResourceOrigin.Chest);
                break;
            case ChestRewardType.Scroll:
                ResourceManager_Legacy.Required.AddResource(ResourceType.Scroll, amount, ResourceOrigin.Chest);
                break;
            case ChestRewardType.Key:
                ResourceManager_Legacy.Required.AddResource(ResourceType.Key, amount, ResourceOrigin.Chest);
                break;
            case ChestRewardType.Experience:
                amount = (int)MathUtils.Round(expRewardMult.GetValue(Player.level) * amount, expRounding);
                Player.AddExperience(amount, allowBonusExperience: false, PlayerManager_Legacy.ExperienceOrigin.Chest);
                break;
            default:
                if (TalentManager_Legacy.Required.GetTalentFromChest(quality) is not { } talent) { return null; }
                // There may have been none of that quality left.
                return new Reward(talent.Quality, ChestRewardType.TalentSimple + (int)talent.Quality, amount, talent);
        }
        return new Reward(quality, type, amount);
    }

    /// <summary>A kind that is newer than the saved game is as likely as it was meant to be.</summary>
    private float PriorityOf(ChestRewardType type) => curRewardTypePriorities.TryGetValue(type, out float priority) ? priority : BasePriorityOf(type);

    private float BasePriorityOf(ChestRewardType type) => rewardTypePriorities.Find(entry => entry.type == type).priority;

    private int AmountOf(Quality quality, ChestRewardType type)
    {
        if (chestRewards.FindLast(tier => tier.quality == quality) is not { } tier) { return 0; }
        return type switch
        {
            ChestRewardType.Gem => tier.gems,
            ChestRewardType.Scroll => tier.scrolls,
            ChestRewardType.Key => tier.keys,
            ChestRewardType.Experience => tier.experience,
            _ => type - ChestRewardType.TalentSimple == (int)quality ? 1 : 0,
        };
    }

    /// <summary>How much there is of each kind in a chest of a quality.</summary>
    public sealed record ChestRewardTier(Quality quality, int gems, int scrolls, int keys, int experience);

    public sealed record Reward(Quality quality, ChestRewardType type, int amount, Talent_Legacy? talent = null);
}
