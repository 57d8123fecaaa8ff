/*
 * Registers the forest's achievements on the manager object given to AddTo. An AchievementList is
 * made for that object, and each call adds one entry, whose type says what kind of deed it is
 * about. The same type may serve several entries that differ in their strings and number. Three
 * entries need one more field, which is set on the object that Add returns.
 */
namespace Shoalkin.Content;

/// <summary>What a wolf can be proud of, from its first favour to the fall of the last boss.</summary>
internal static class ForestAchievements
{
    public static void AddTo(SceneObject manager)
    {
        var list = new AchievementList(manager);
        // Three steps of one deed, at 1, 20 and 80. The last string is singular for the step of 1
        // and plural for the others, so it has to be chosen along with the number.
        list.Add<CompleteQuestAchievement>("FirstFavour", 1, "Quest");
        list.Add<CompleteQuestAchievement>("FriendOfTheForest", 20, "Quests");
        list.Add<CompleteQuestAchievement>("LegendOfTheForest", 80, "Quests");
        list.Add<LevelingAchievement>("YoungWolf", 5, "Level");
        list.Add<LevelingAchievement>("GreyWolf", 15, "Level");
        list.Add<LevelingAchievement>("WhiteWolf", 40, "Level");
        list.Add<DefeatAnyAchievement>("FirstHunt", 1, "Victory");
        list.Add<DefeatAnyAchievement>("TerrorOfTheForest", 300, "Victories");
        // The archetypes are assigned only after Add has returned, so nothing inside Add can count
        // on them. A new kind of enemy is not part of this entry until its archetype is listed
        // here.
        list.Add<DefeatAllKindsAchievement>("KnownToAll", 5, "Kinds").archetypes = [new("AWeak"), new("AMedium"), new("AStrong"), new("AMiniBoss")];
        list.Add<StealthAttackAchievement>("SilentPaws", 25, "Ambush");
        list.Add<StunStunnedAchievement>("SeeingStars", 5, "StunAgain");
        list.Add<DrinkWaterAchievement>("FreshWater", 10, "Drinks");
        list.Add<DigHeapAchievement>("GoodNose", 20, "Heaps");
        list.Add<DigChestAchievement>("BuriedTreasure", 1, "BuriedChest");
        list.Add<OpenChestAchievement>("OldLocks", 10, "Chests");
        list.Add<LootChestTalentAchievement>("HiddenLessons", 3, "ChestTalents");
        list.Add<FeedPackAchievement>("Provider", 10, "PackMeals");
        list.Add<MakeChildAchievement>("GrowingPack", 2, "Cubs");
        list.Add<RaiseChildAchievement>("StrongPack", 3, "Grown");
        list.Add<GiftResidentAchievement>("KindHeart", 5, "Gifts");
        list.Add<GiftAllFoodKindsAchievement>("ToEachTaste", 3, "GiftKinds");
        list.Add<DefendAnimalAchievement>("Protector", 3, "Rescues");
        list.Add<HelpResidentAchievement>("GoodNeighbourhood", 1, "GiftAndRescue");
        list.Add<JoinAllAlliesAchievement>("StrangeCompany", 2, "Allies");
        list.Add<AcquireTalentAchievement>("ManySkills", 8, "Common").talentQuality = Quality.Simple;
        list.Add<AcquireCompanionTalentAchievement>("BetterTogether", 3, "CompanyTalents");
        list.Add<MaximizeAnySpellAchievement>("MasterOfMagic", 1, "Spell");
        list.Add<MaximizeAllSpellsAchievement>("Archmage", 1, "AllSpells");
        list.Add<FireballSimultaneousHitAchievement>("Fireworks", 1, "Fireballs");
        list.Add<LightningKillAchievement>("Thunderstorm", 10, "Lightning");
        list.Add<ShieldAbsorptionAchievement>("ThickIce", 300, "Shield");
        list.Add<SpellHealAchievement>("BreathOfTheForest", 1000, "Spirits");
        list.Add<RunWithWingsAchievement>("OnWings", 1000, "Wings");
        // The type covers resources in general, and this field narrows the entry to coins. A
        // second entry for another resource would need its own resourceType and strings.
        list.Add<CollectResourceAchievement>("GemHunter", 1000, "Coins").resourceType = ResourceType.Coin;
        list.Add<BuySkinAchievement>("NewCoat", 1, "Look");
        list.Add<InjureBossAchievement>("FirstCrown", 1, "Boss");
        list.Add<KillBossAchievement>("LordOfTheForest", 1, "LastBoss");
    }
}
